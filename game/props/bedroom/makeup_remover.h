// A bottle that drips for as long as it is held.
#pragma once

#include "engine/motion/routine.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Stands on the bottle's main slot. The drop is "trop", in "EffectArea" beside that.
class MakeupRemover final : public Component {
 public:
    void OnFirstFrame() override;

 private:
    SceneObject& trop() const;
    Routine Drip();

    RoutineHandle dripping_;
};

}  // namespace game::Sandbox
