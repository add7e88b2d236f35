/*
 * Plays the horse's animation when something is placed or seated on it; both events lead to the
 * same player.
 */
#include "game/props/bedroom/custom_action_after_place_toy_horse.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceToyHorse, "CustomActionAfterPlaceToyHorse");

void CustomActionAfterPlaceToyHorse::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&,
                                                                 SandboxBehaviour& behaviour) {
    // While a saved state is being read back, things are placed without anyone's doing, and the
    // horse stays still.
    if (!behaviour.isDeserializing()) m_player->PlayAni();
}

void CustomActionAfterPlaceToyHorse::StartCustomActionSit(SandboxSlot&, SandboxObject&,
                                                          SandboxBehaviour& behaviour) {
    if (!behaviour.isDeserializing()) m_player->PlayAni();
}

}  // namespace game::Sandbox
