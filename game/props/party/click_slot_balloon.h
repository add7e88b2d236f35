// A balloon of a bunch: it pops when it is tapped. The first one lets a gift fall out, and with the last one
// the bunch is gone.
#pragma once

#include "engine/skeleton/skeleton_player.h"
#include "game/props/party/custom_action_after_drag_balloon.h"

namespace game::Sandbox {

// Stands on the balloon's slot. The gift falls from that one's first child; "Stick" is another one.
class ClickSlotBalloon final : public Component {
 public:
    // The bunch. Its slot "GiftContainer" hides the gift.
    Ref<CustomActionAfterDragBalloon> CA;
    Ref<SkeletonPlayer> ske;

    FIELDS(CA, ske)

    void OnFirstFrame() override;

 private:
    void Pop();
    void Burst();
    void Drop(SandboxObject& gift);

    Ref<SandboxSlot> _balloonSlot;
};

}  // namespace game::Sandbox
