// A tap lets the hat sparkle, or stop.
#pragma once

#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class MagicHatCustomAction final : public Component {
 public:
    // Its sparkles.
    Ref<SceneObject> particleGO;
    // Where it is tapped.
    Ref<SandboxSlot> main;

    FIELDS(particleGO, main)

    void OnFirstFrame() override;
};

}  // namespace game::Sandbox
