#include "game/props/bedroom/custum_action_after_place_ashbin.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/motion/sequence.h"
#include "engine/storage/resources.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/track_interact.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterPlaceAshbin, "CustumActionAfterPlaceAshbin");

void CustumActionAfterPlaceAshbin::StartCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                            SandboxBehaviour& behaviour) {
    behaviour.End();
    Landing::TakeOut(giver);
    TrackInteract(giver, Need<SandboxObject>().path);
    if (giver.variety == "Pet" || giver.variety == "Adult") {
        par1->Play();
        par2->Play();
    } else {
        par3->Play();
    }
    Start(Take(giver));
}

Routine CustumActionAfterPlaceAshbin::Take(Ref<SandboxObject> thing) {
    constexpr float seconds = 0.5f;
    // No other finger catches it on its way.
    thing->interactiveLockers.insert(this);
    thing->dragPredicate = [] { return false; };
    // It still grows back to its own size, from that in the hand.
    KillTweens(thing->object());
    const Vec2 mouth = Need<SandboxObject>().mainSlot()->object().ToWorld(offset);
    co_await Sequence()
        .Append(JumpTo(thing->object(), mouth, 1, 1, seconds, In::World))
        .Join(ScaleTo(thing->object(), {0, 0}, seconds));
    if (!thing) co_return;
    if (Refuses(*thing)) {
        co_await SpitOut(thing);
        co_return;
    }
    m_player->PlayAni();
    SandboxObjectManager::ResetObjectData(*thing, true, true);
    Destroy(&thing->object());
    co_await NextFrame();
    Resources::ReleaseUnused();
}

Routine CustumActionAfterPlaceAshbin::SpitOut(Ref<SandboxObject> thing) {
    const Vec2 away{Random::Float(RandmX.x, RandmX.y), Random::Float(RandmY.x, RandmY.y) - 0.5f};
    const Vec2 place = Vec2(object().worldPosition()) + away;
    // If the page goes meanwhile, or there is no ground, it is found there tomorrow.
    thing->destination = thing->InverseTransformPoint(place);
    spitter->PlayAni();
    constexpr float untilMouthOpens = 0.42f, seconds = 0.3f;
    co_await Seconds(untilMouthOpens);
    if (!thing) co_return;
    co_await Sequence()
        .Append(JumpTo(thing->object(), place, 1, 1, seconds, In::World))
        .Join(ScaleTo(thing->object(), thing->initialLocalScale(), seconds));
    if (!thing) co_return;
    thing->interactiveLockers.erase(this);
    thing->dragPredicate = nullptr;
    SandboxBehaviour::PutDown(*thing, place);
}

bool CustumActionAfterPlaceAshbin::Refuses(const SandboxObject& thing) const {
    // All else is back at its first place the next time; what the child painted has none.
    const auto* look = Characters::DeployersGenerator::Of(thing);
    const bool isPainted = thing.variety == "Suit" && look && look->diyDress;
    return isPainted || std::ranges::find(spitobj, thing.variety) != spitobj.end() ||
           std::ranges::any_of(thing.slots(), [this](const SandboxSlot* slot) {
               return std::ranges::any_of(slot->objects(), [this](auto* held) { return Refuses(*held); });
           });
}

}  // namespace game::Sandbox
