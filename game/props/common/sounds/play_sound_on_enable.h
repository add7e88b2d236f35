// Sounds when it appears, and when it goes.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class PlaySoundOnEnable final : public Component {
 public:
    std::string soundEventNamePlayOnEnable, soundEventNamePlayOnDisable;
    // Does it wait while the page is on its way? Else it stays silent until its thing is there.
    bool playAfterLoaded = false;
    // Does it belong to no thing?
    bool noSandboxObj = false;
    Ref<Sandbox::SandboxObject> SandboxObject;
    Ref<SceneObject> soundsTF;
    // Seconds until it sounds.
    float delayTime = 0;

    FIELDS(soundEventNamePlayOnEnable, soundEventNamePlayOnDisable, playAfterLoaded, noSandboxObj,
           SandboxObject, soundsTF, delayTime)

    void OnEnable() override;
    void OnDisable() override;

 private:
    Routine Play(std::string name, float delay);

    // What still waits to sound; another one takes its place.
    RoutineHandle waiting_;
};

}  // namespace game
