#include "game/props/party/custom_action_after_contact_chocolate_tower.h"

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "game/props/common/change_food_state.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterContactChocolateTower, "CustomActionAfterContactChocolateTower");

void CustomActionAfterContactChocolateTower::EnterCustomActionContact(SandboxSlot& receiver,
                                                                      SandboxObject& giver,
                                                                      SandboxBehaviour& contact) {
    TrackInteract(giver, receiver.sandboxObject()->path);
    if (giver.mainSlot()->object().Get<ChangeFoodState>()) Start(Dip(giver, Ref<SandboxBehaviour>(contact)));
}

Routine CustomActionAfterContactChocolateTower::Dip(Ref<SandboxObject> food, Ref<SandboxBehaviour> contact) {
    constexpr float still = 0.5f;
    constexpr double seconds = 0.3;
    const auto touches = [&] { return food && contact && contact->status() == BehaviourStatus::Entered; };
    co_await Until([&, there = Vec2(food->object().worldPosition()), since = Clock::Now()]() mutable {
        if (!touches()) return true;
        const Vec2 here = food->object().worldPosition();
        if (glm::distance(here, there) > still) {
            there = here;
            since = Clock::Now();
        }
        return Clock::Now() - since >= seconds;
    });
    const bool isCarriedOn = food && !touches() && SandboxBehaviourDrag::Of(*food);
    if (!food || isCarriedOn) co_return;
    food->mainSlot()->object().Need<ChangeFoodState>().CurrentState(ChangeFoodState::Chocolate);
    food->Save();
    SoundManager::PlaySound(soundEventName, soundsTF.get());
}

}  // namespace game
