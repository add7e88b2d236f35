// Where the surroundings of a room are heard: birds before the window, a fountain behind the hedge.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/sound/audio_manager.h"

namespace game {

using namespace engine;

class EnvironmentSounds final : public Component, public IEnvironmentSounds {
 public:
    // Does it always sound alike? Else by day and by night as the window tells.
    bool isNormalES = false;
    std::string environmentSoundEventName;

    FIELDS(isNormalES, environmentSoundEventName)

    bool isNormal() const override { return isNormalES; }
    const std::string& soundEventName() const override { return environmentSoundEventName; }
    const SceneObject& place() const override { return object(); }

    // The first two of a page count.
    void OnCreate() override;
};

}  // namespace game
