#include "game/characters/people/custom_action_adult.h"

#include "engine/base/log.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/animator_manager.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/reach.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/audio_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAdult, "Sandbox.CustomActionAdult");

using Characters::AnimatorDeployer;
using Characters::AnimatorManager;
namespace AnimatorHashIDs = Characters::AnimatorHashIDs;
namespace AnimStateEnum = Characters::AnimStateEnum;

namespace {

std::string TemplateName(const SandboxObject& thing) {
    return Extensions::TemplateName(thing.objectSerializeInfo());
}

// A basket for the cat is no bed for people.
bool IsBed(const SandboxSlot& slot) { return slot.sandboxObject()->variety != "PetBed"; }

// "Wings2" is one of "Wings".
std::string KindOf(const SandboxObject& worn) {
    return worn.variety.substr(0, worn.variety.find_first_of("0123456789"));
}

bool HindersSleep(const SandboxObject& worn) {
    const std::string kind = KindOf(worn);
    return kind == "Wings" || kind == "HeadWear";
}

}  // namespace

Characters::DeployersGenerator& CustomActionAdult::generator() const {
    return person().mainSlot()->object().Need<Characters::DeployersGenerator>();
}

void CustomActionAdult::PlaySound(std::string_view name) const { SoundManager::PlaySound(name, &sounds()); }

// --- In the hand of the child, and back on the feet

void CustomActionAdult::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    animator().SetBool(AnimatorHashIDs::sittingBool, false);
    animator().SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::Drag);
}

void CustomActionAdult::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    animator().SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::Idle);
    const SandboxBehaviour* before = person().lastBehaviour.get();
    if (before && before->type().name == "Sandbox.SandboxBehaviourScrollList")
        KTASCHelper::Track("pick", {1, TemplateName(person()), generator().isAdult ? 3 : 2});
}

void CustomActionAdult::StartCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    Function::PlayParticleOnSandObject("Particles/Prefabs/Common/Npc/ObjectOn.prefab", object());
}

// --- Holding things

void CustomActionAdult::EnterCustomActionHold(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour&) {
    Reach(animator(), receiver, true);
}

void CustomActionAdult::StartCustomActionHold(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (auto* held = giver.object().Get<IHeld>()) held->BeHeld(true);
    const Ref<AudioManager> audio = AudioManager::instance();
    if (!person().isLoaded() || !audio || !audio->sceneLoadedNCanPlaySound) return;
    if (giver.variety == "Handheld")
        KTASCHelper::Track("dressup", {TemplateName(person()), "1", TemplateName(giver)});
    PlaySound("Common_Take");
}

void CustomActionAdult::EndCustomActionHold(SandboxSlot& receiver, SandboxObject& giver,
                                            SandboxBehaviour& behaviour) {
    // What was only near it may leave after the hand has taken something else.
    if (behaviour.lastStatus() == BehaviourStatus::Started || receiver.objectCount() == 0)
        Reach(animator(), receiver, false);
    if (auto* held = giver.object().Get<IHeld>()) held->BeHeld(false);
    if (!giver.object().activeInScene()) LogError("Adult active is false");
}

// --- On a chair

void CustomActionAdult::Sit(bool sits) const {
    animator().SetBool(AnimatorHashIDs::sittingBool, sits);
    if (auto* clothes = generator().clothDeployer()) clothes->SitStandChange(sits);
}

void CustomActionAdult::EnterCustomActionSit(SandboxSlot&, SandboxObject&, SandboxBehaviour&) { Sit(true); }

void CustomActionAdult::StartCustomActionSit(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    // Another seat that was as near has just been left.
    Sit(true);
    SceneObject* sounds = &person().soundTransform();
    SoundManager::PlaySound("Common_Sleep", sounds);
    AudioManager::PlayVO(generator(), sounds);
}

void CustomActionAdult::EndCustomActionSit(SandboxSlot&, SandboxObject&, SandboxBehaviour&) { Sit(false); }

// --- In bed

void CustomActionAdult::StartCustomActionSleep(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour&) {
    if (!IsBed(receiver)) return;
    SoundManager::PlaySound("Common_Sleep", generator().soundsTF.get());
    generator().isFromList = false;
    const SandboxObject& bed = *receiver.sandboxObject();
    if (auto* quilt = bed.object().Get<IBed>()) quilt->CoverSleepers();
    PutThingsAside();
    Restart(fallingAsleep_, FallAsleep());
    person().configs.sound.isAnimalSleeping = true;
}

void CustomActionAdult::PutThingsAside() {
    for (const SandboxSlot* slot : person().slots()) {
        const bool isHand = slot->slotTag == SandboxSlot::SlotTag::Hand;
        if (!isHand && slot->slotTag != SandboxSlot::SlotTag::Wearable) continue;
        for (SandboxObject* thing : slot->objects())
            if (isHand || HindersSleep(*thing)) Landing::TakeOff(*thing, thing->initialLocalScale());
    }
}

Routine CustomActionAdult::FallAsleep() {
    // Who is still being dressed can't close the eyes.
    co_await Until([this] {
        const AnimatorDeployer* face = generator().animatorDeployer();
        return face && face->isAniInitCompleted();
    });
    generator().animatorDeployer()->StartSleeping();
}

void CustomActionAdult::EndCustomActionSleep(SandboxSlot& receiver, SandboxObject&,
                                             SandboxBehaviour& behaviour) {
    // Many are carried over a bed and not put into it.
    if (!IsBed(receiver) || behaviour.lastStatus() != BehaviourStatus::Started) return;
    fallingAsleep_.Stop();
    if (AnimatorDeployer* face = generator().animatorDeployer()) face->FxRevert();
    person().configs.sound.isAnimalSleeping = false;
    if (auto* bed = receiver.sandboxObject()->object().Get<IBed>()) bed->CoverSleepers();
}

// --- Eating

void CustomActionAdult::StartCustomActionFeed(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) {
    const AnimatorDeployer* face = generator().animatorDeployer();
    SandboxObject* food = Feeding::TakeFood(behaviour, !face || face->isSleeping());
    // The meal goes on when the person leaves the room.
    if (food) SandboxWorld::instance()->Start(Eat(food));
}

Routine CustomActionAdult::Eat(Ref<SandboxObject> food) {
    const Ref<CustomActionAdult> eater = this;
    food->object().active(false);
    generator().animatorDeployer()->Eat(Feeding::SoundOf(*food));
    PlayAtMouth(Feeding::ParticleOf(*food));
    co_await Seconds(3.1f);
    if (!food) co_return;
    if (eater && food->configs.feed.isBadFood) {
        generator().animatorDeployer()->AfterEatBadFood();
    } else if (eater) {
        PlayAtMouth("NpcEatHappy");
        PlaySound("Particle_DressUp");
        if (const auto* eaten = food->object().Get<IFood>(); eaten && eaten->MakesLaugh())
            generator().animatorDeployer()->DoFacialExpression(
                AnimatorManager::Laughing, {.playPartical = true, .canSerialize = true, .playFxAni = true});
    }
    Feeding::Consume(*food);
}

// --- Drinking

bool CustomActionAdult::Drinks(const SandboxObject& thing) const {
    const AnimatorDeployer* face = generator().animatorDeployer();
    return thing.variety == "LiquidCup" && thing.configs.feed.isLiquid && face && !face->isSleeping();
}

void CustomActionAdult::EnterCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (!Drinks(giver)) return;
    const ICup* cup = giver.object().Get<ICup>();
    if (cup && cup->liquidprogress() > ICup::dry) generator().animatorDeployer()->EnterDrink();
    drinking_.Begin(giver, person(), sounds());
}

void CustomActionAdult::EndCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (!Drinks(giver)) return;
    generator().animatorDeployer()->EndDrink();
    drinking_.End(giver, person(), sounds());
}

void CustomActionAdult::OnFrame() {
    drinking_.Step(sounds(), [this] { generator().animatorDeployer()->EndDrink(); });
}

void CustomActionAdult::PlayAtMouth(std::string_view effect) const {
    constexpr int inFront = 999;
    const Ref<SceneObject> played = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/Common/Npc/{}.prefab", effect), object(), inFront);
    if (played) played->worldPosition(Vec2(object().NeedBelow("AdultMouth").worldPosition()));
}

// --- In the fish tank

void CustomActionAdult::StartCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    object().NeedPath("AllItems/ItemsOnFace/Offset/Items/NpcBubblesInWater").active(true);
}
void CustomActionAdult::EndCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    object().NeedPath("AllItems/ItemsOnFace/Offset/Items/NpcBubblesInWater").active(false);
}

}  // namespace game::Sandbox
