// A tap on the slot beside it lets sparks fly.
#pragma once

#include <string>

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class ClickToPlayParticle final : public Component {
 public:
    std::string particlePath;
    int sortGroup = 100;
    // Where it plays; without it, under the finger.
    Ref<SceneObject> particlePlayTs;
    std::string particalSoundEventName;
    // Do taps count only once the last one is over? That takes `delayDestroy` seconds.
    bool playFreezing = true;
    float delayDestroy = 0;

    FIELDS(particlePath, sortGroup, particlePlayTs, particalSoundEventName, playFreezing, delayDestroy)

    void OnFirstFrame() override;

 private:
    void Play();

    // Lasts as long as it plays.
    Tween playing_;
    Vec2 touchPos_{0, 0};
};

}  // namespace game::Sandbox
