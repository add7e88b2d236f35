// A telescope: a tap on it leads to the night sky, and the next touch anywhere leads back into the room.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class TelescopeActionAfterClickSlot final : public Component {
 public:
    // Where the stars twinkle.
    Ref<SceneObject> parTF;
    // Where it is tapped.
    Ref<SandboxSlot> slot;
    Ref<SceneObject> soundsTF;
    // How many seconds each way takes.
    float dur = 1.5f;

    FIELDS(parTF, slot, soundsTF, dur)

    void OnFirstFrame() override;

 private:
    Routine LookAtTheSky();
    // Brings the view to the sky, and half its height to that size.
    Routine Fly(float size) const;
    void LetStarsTwinkle() const;
    void LetStarsFade() const;

    RoutineHandle looking_;
};

}  // namespace game::Sandbox
