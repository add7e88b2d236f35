// Plays an effect whenever its object is shown again.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class PlayParticleOnEnable final : public Component {
 public:
    std::string particlePath;
    int sortGroup = 1;
    // Does it move along, below that object? Else it stays in the world.
    bool isFollowed = false;
    Ref<SceneObject> parTF;
    // It is not played when the page opens, unless that doesn't matter.
    bool defaultEnable = true, dontCareDefaultEnable = false;
    // Does it go by itself? Else when the object is hidden.
    bool autoKill = true;

    FIELDS(particlePath, sortGroup, isFollowed, parTF, defaultEnable, dontCareDefaultEnable, autoKill)

    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace game::Sandbox
