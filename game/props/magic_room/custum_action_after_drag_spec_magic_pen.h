// A magic pen writes on the magic paper, and its eraser rolls the paper up.
#pragma once

#include "engine/scene/scene_object.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustumActionAfterDragSpecMagicPen final : public Component, public ICustomActionContact {
 public:
    Ref<SceneObject> soundsTF;

    FIELDS(soundsTF)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)
};

}  // namespace game::Sandbox
