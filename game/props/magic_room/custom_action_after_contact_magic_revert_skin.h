// The wand gives back the skin that somebody came with.
#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the wand's root, which has a child "Sounds".
class CustomActionAfterContactMagicRevertSkin final : public Component, public ICustomActionContact {
 public:
    // Seconds until it is tilted.
    float wandTweenDur = 0.25f;

    FIELDS(wandTweenDur)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

 private:
    void DoWandTween(SandboxObject& giver, bool isDumping);

    Tween wandTween_;
};

}  // namespace game::Sandbox
