#include "game/props/pet_room/custom_action_after_place_seesaw.h"

#include <cmath>
#include <string>

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceSeesaw, "CustomActionAfterPlaceSeesaw");

void CustomActionAfterPlaceSeesaw::OnFirstFrame() {
    for (const Ref<TextRenderer>& text : {leftText, rightText})
        if (text) text->object().active(false);
}

void CustomActionAfterPlaceSeesaw::SetText(TextRenderer* text, int weight) {
    if (text && text->object().active()) text->text = std::to_string(weight);
}

int CustomActionAfterPlaceSeesaw::Weigh(const SandboxSlot& slot) {
    int weight = 0;
    for (const SandboxObject* rider : slot.objects()) {
        const Vec2 size = rider->initialMainSlotRect();
        weight += static_cast<int>(std::ceil(size.x * size.y * rider->configs.property.density));
    }
    return weight;
}

CustomActionAfterPlaceSeesaw::SeesawState CustomActionAfterPlaceSeesaw::Weigh() const {
    const int left = Weigh(*leftSlot), right = Weigh(*rightSlot);
    SetText(leftText.get(), left);
    SetText(rightText.get(), right);
    return left > right ? Left : right > left ? Right : Middle;
}

void CustomActionAfterPlaceSeesaw::SetSeesawState(SeesawState state) {
    const float angle = state == Left ? slopeAngle : state == Right ? -slopeAngle : 0;
    turning_.Kill();
    turning_ = RotateTo(board, angle, animationDuration).Owner(this).OnStep([this] {
        boardGraph->localRotation(board->localRotation());
        // Who stands on it stands upright.
        leftSlot->object().worldRotation(0);
        rightSlot->object().worldRotation(0);
    });
}

}  // namespace game::Sandbox
