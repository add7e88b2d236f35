// A locked box: it only shakes when it is tapped, until its key touches it. A tap closes it again.
#pragma once

#include "engine/motion/tween.h"
#include "game/props/common/switch_active_child.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class BeautyBoxActionAfterClickSlot final : public Component {
 public:
    // Shows "Close" or "Open".
    Ref<SwitchActiveChild> switchActiveChild;
    // Where it is tapped.
    Ref<SandboxSlot> slot;
    // By how many degrees it shakes.
    float shakeAngle = 3;

    FIELDS(switchActiveChild, slot, shakeAngle)

    bool isOpen() const { return switchActiveChild->object().NeedPath("Open").active(); }
    // Opens or closes it, and it stays like that.
    void Switch();

    void OnFirstFrame() override;

 private:
    void Shake();

    Tween shaking_;
};

}  // namespace game::Sandbox
