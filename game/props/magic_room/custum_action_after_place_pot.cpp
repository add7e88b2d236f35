#include "game/props/magic_room/custum_action_after_place_pot.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/motion/sequence.h"
#include "engine/storage/resources.h"
#include "game/frame/pages/function.h"
#include "game/props/common/out_of_reach.h"
#include "game/props/magic_room/custum_action_skin_color_tube.h"
#include "game/props/magic_room/custum_action_spoon.h"
#include "game/props/magic_room/paint_skin.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterPlacePot, "CustumActionAfterPlacePot");

namespace {

bool Has(const std::vector<std::string>& varieties, const SandboxObject& thing) {
    return std::ranges::find(varieties, thing.variety) != varieties.end();
}

// Each colour keeps how solid it is, unless there is only one.
void Tint(ParticleSystem& particles, Color color) {
    if (!particles.otherStartColor) {
        particles.startColor = color;
        return;
    }
    particles.startColor = {color.r, color.g, color.b, particles.startColor.a};
    particles.otherStartColor = {color.r, color.g, color.b, particles.otherStartColor->a};
}

}  // namespace

// --- Poured into it

void CustumActionAfterPlacePot::EnterCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                         SandboxBehaviour&) {
    if (curTube_ || !giver.object().Get<CustumActionSkinColorTube>()) return;
    curTube_ = giver;
    Restart(pouring_, Pour(giver));
}

Routine CustumActionAfterPlacePot::Pour(Ref<SandboxObject> tube) {
    auto& pours = tube->Need<CustumActionSkinColorTube>();
    pours.DoTubeTween(true);
    for (; contactCountTime_ < contactMaxTime; contactCountTime_ += Clock::Delta()) co_await NextFrame();
    if (!tube) co_return;
    TrackInteract(*tube, Need<SandboxObject>().path);
    pours.TiltBack();
    contactCountTime_ = 0;
    MixPotColor(pours);
}

void CustumActionAfterPlacePot::EndCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                       SandboxBehaviour&) {
    auto* tube = giver.object().Get<CustumActionSkinColorTube>();
    if (!tube) return;
    if (curTube_ == &giver) {
        curTube_ = nullptr;
        contactCountTime_ = 0;
    }
    tube->TiltBack();
    mixing_.Stop();
    pouring_.Stop();
}

// --- Dropped into it

void CustumActionAfterPlacePot::StartCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                         SandboxBehaviour& behaviour) {
    TrackInteract(giver, Need<SandboxObject>().path);
    if (Has(unresponsiveObj, giver)) return;
    behaviour.End();
    Landing::TakeOut(giver);
    Start(Take(giver));
}

Routine CustumActionAfterPlacePot::Take(Ref<SandboxObject> thing) {
    const auto* tube = thing->object().Get<CustumActionSkinColorTube>();
    if (tube) dropTubeCount_++;
    // What it spits out lands there. If the page goes meanwhile, everything is found there tomorrow.
    const Vec2 place = Vec2(object().worldPosition()) +
                       Vec2(Random::Float(RandmX.x, RandmX.y) + 1, Random::Float(RandmY.x, RandmY.y) - 0.5f);
    thing->destination = thing->InverseTransformPoint(place);
    {
        constexpr float seconds = 0.5f;
        const OutOfReach fallsIn(*thing, *this);
        // It still grows back to its own size, from that in the hand.
        KillTweens(thing->object());
        const Vec2 mouth = Need<SandboxObject>().mainSlot()->object().ToWorld(offset);
        co_await Sequence()
            .Append(JumpTo(thing->object(), mouth, 1, 1, seconds, In::World))
            .Join(ScaleTo(thing->object(), {0, 0}, seconds));
    }
    if (tube) dropTubeCount_--;
    if (!thing) co_return;

    if (tube) {
        MixPotColor(*tube);
    } else {
        SoundManager::PlaySound(failSoundEventName, soundsTF.get());
        PlayPar(thing->variety == "MagicPotions" ? "ColorBuling" : "ColorFail", *createParticle);
        if (!Has(noSpitObj, *thing)) co_return co_await SpitOut(thing, place);
    }
    SandboxObjectManager::ResetObjectData(*thing, true, true);
    Destroy(&thing->object());
    co_await NextFrame();
    Resources::ReleaseUnused();
}

Routine CustumActionAfterPlacePot::SpitOut(Ref<SandboxObject> thing, Vec2 place) {
    {
        constexpr float seconds = 0.4f;
        const OutOfReach fliesOut(*thing, *this);
        thing->localEulerAngles(0);
        co_await Sequence()
            .Append(JumpTo(thing->object(), place, 1, 1, seconds, In::World))
            .Join(ScaleTo(thing->object(), thing->initialLocalScale(), seconds));
    }
    if (thing) SandboxBehaviour::PutDown(*thing, place);
}

// --- The water

void CustumActionAfterPlacePot::MixPotColor(const CustumActionSkinColorTube& tube) {
    const bool isFirst = std::exchange(isRevertWater_, tube.isRevertTube);
    const Color color = tube.isRevertTube ? Color() : tube.tubeSkinColor();
    Restart(mixing_, MixIn(color, isFirst || tube.isRevertTube));
}

Routine CustumActionAfterPlacePot::MixIn(Color color, bool isFirstMixedColor) {
    const Color before = waterSR->color, target = isFirstMixedColor ? color : Mix(potColor_, color, 0.5f);
    potColor_ = {target.r, target.g, target.b, before.a};
    for (SandboxObject* spoon : spoonSlot->objects()) spoon->Need<CustumActionSpoon>().TakeUp(potColor_);
    for (float elapsed = 0; elapsed < mixDuration; elapsed += Clock::Delta()) {
        ShowWater(Mix(before, potColor_, elapsed / mixDuration));
        co_await NextFrame();
    }
    ShowWater(potColor_);
    // Another tube is on its way, and will tell.
    if (isFirstMixedColor || dropTubeCount_ > 0) co_return;

    SoundManager::PlaySound(succSoundEventName, soundsTF.get());
    if (const auto splash = PlayPar("ColorSuccess", *createParticle))
        for (auto* each : splash->GetAllBelow<ParticleSystem>()) Tint(*each, potColor_);
    Start(CreateTube({target.r, target.g, target.b, 1}));
}

void CustumActionAfterPlacePot::ShowWater(Color color) {
    waterSR->color = color;
    for (const auto& each : lightSprite2Ds) each->color = color;
    for (const auto& each : parSystems) Tint(*each, color);
}

void CustumActionAfterPlacePot::SetParticleAlive(bool setAlive) {
    for (const auto& each : parSystems) {
        each->loop = setAlive;
        if (setAlive) each->Play();
    }
}

void CustumActionAfterPlacePot::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                            SandboxBehaviour&) {
    if (const auto* spoon = giver.object().Get<CustumActionSpoon>()) spoon->TakeUp(waterSR->color);
}

// --- A new tube

Routine CustumActionAfterPlacePot::CreateTube(Color color) {
    const std::string path =
        fmt::format("Contents/P007Magic/Prefabs/Object/SkinColorTube_P007_0{:02}.prefab", Random::Int(1, 21));
    const Ref<SandboxObject> tube =
        SandboxObjectManager::CreateObject(path, &SandboxWorld::instance()->object());
    if (!tube) co_return;
    tube->Need<CustumActionSkinColorTube>().BecomeMixed(color);
    SandboxObjectManager::MarkObjectCreatedType(*tube, CreatedType::New);

    // It is found on the table tomorrow, whatever happens on its way there.
    auto& lying = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(*tableTf, *tube);
    lying.DeserializeStart();
    tube->object().worldPosition(tableTf->object().ToWorld({Random::Float(randomX.x, randomX.y), 0}));
    // Only now: to be put behind another one, it has to be on the table.
    tube->object().worldPosition(Landing::FindPlace(lying, {0, 0}));
    lying.Serialize();
    tube->destination = tube->localPosition();
    const Vec2 place = tube->object().worldPosition();

    const Ref<SceneObject> glow =
        Function::PlayParticleOnSandObject("Particles/Prefabs/Common/MagicPen/LightSpot.prefab",
                                           tube->object().NeedBelow("Particles"), 999, 0, false);
    {
        const OutOfReach onItsWay(*tube, *this);
        const Vec2 start = containerTF->worldPosition();
        tube->object().worldPosition(start);
        const Vec2 top{start.x, tubeCreatedPos->worldPosition().y};
        co_await Sequence()
            .Append(MoveTo(tube->object(), top, 0.5f, In::World))
            .Wait(0.5f)
            .Append(MoveTo(tube->object(), place, 1, In::World));
    }
    if (glow) Destroy(glow.get());
    if (!tube) co_return;
    tube->destination.reset();
    // It becomes slim and tall for a moment.
    SceneObject& body = tube->mainSlot()->object();
    Function::PlayQAction(body, {.originscale = body.localScale(), .power = 1.5f, .isP001Building = true});
}

}  // namespace game::Sandbox
