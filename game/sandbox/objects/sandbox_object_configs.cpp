#include "game/sandbox/objects/sandbox_object_configs.h"

namespace game::Sandbox {

using Sound = SandboxObjectConfigs::BehaviourConfigSound;

std::string Sound::nameOfDragSound() const {
    return customDragSound.empty() ? NameOf(dragSound) : customDragSound;
}

std::string Sound::nameOfFallSound() const {
    return customFallSound.empty() ? NameOf(fallSound) : customFallSound;
}

}  // namespace game::Sandbox
