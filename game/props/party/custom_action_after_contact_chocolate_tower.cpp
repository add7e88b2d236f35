#include "game/props/party/custom_action_after_contact_chocolate_tower.h"

#include "game/props/common/change_food_state.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterContactChocolateTower, "CustomActionAfterContactChocolateTower");

void CustomActionAfterContactChocolateTower::EnterCustomActionContact(SandboxSlot& receiver,
                                                                      SandboxObject& giver,
                                                                      SandboxBehaviour&) {
    TrackInteract(giver, receiver.sandboxObject()->path);
    auto* food = giver.mainSlot()->object().Get<ChangeFoodState>();
    if (!food) return;
    food->CurrentState(ChangeFoodState::Chocolate);
    giver.Save();
    SoundManager::PlaySound(soundEventName, soundsTF.get());
}

}  // namespace game
