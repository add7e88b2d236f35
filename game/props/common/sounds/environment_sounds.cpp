/*
 * Enters itself in the first free one of AudioManager's two places; when both are taken, it is
 * left out.
 */
#include "game/props/common/sounds/environment_sounds.h"

namespace game {

COMPONENT(EnvironmentSounds, "EnvironmentSounds");

void EnvironmentSounds::OnCreate() {
    const Ref<AudioManager> manager = AudioManager::instance();
    if (!manager->environmentSounds) {
        manager->environmentSounds = this;
    } else if (!manager->environmentSounds2) {
        manager->environmentSounds2 = this;
    }
}

}  // namespace game
