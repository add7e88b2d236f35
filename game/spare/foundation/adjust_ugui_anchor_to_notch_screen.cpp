/*
 * Shifts an object once, on creation, along the screen's longer side if its anchor lies at an end
 * of that side. Without an anchor, or within the allowed ratio, it stays put.
 */
#include "game/spare/foundation/adjust_ugui_anchor_to_notch_screen.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/spare/foundation/ugui_anchor.h"

namespace game {

COMPONENT(AdjustUGUIAnchorToNotchScreen, "AdjustUGUIAnchorToNotchScreen");

void AdjustUGUIAnchorToNotchScreen::OnCreate() {
    const Vec2 screen = Screen::size();
    const float length = std::max(screen.x, screen.y), ratio = length / std::min(screen.x, screen.y);
    const auto* anchor = object().Get<UGUIAnchor>();
    if (!anchor || ratio <= maxSafeAreaRatio) return;

    using enum UGUIAnchor::Side;
    const auto isAt = [&](std::initializer_list<UGUIAnchor::Side> sides) {
        return std::ranges::find(sides, anchor->side()) != sides.end();
    };
    // Half of the length beyond the allowed ratio: 2400x1000 with a limit of 2 has 400 too many,
    // so each end moves by 200.
    const float shift = (1 - maxSafeAreaRatio / ratio) * length * 0.5f;
    Vec2 inwards{0, 0};
    // Anchors in the middle of the longer side match neither list and keep their place.
    if (screen.x >= screen.y) {
        if (isAt({TopRight, Right, BottomRight})) inwards.x = -shift;
        if (isAt({TopLeft, Left, BottomLeft})) inwards.x = shift;
    } else {
        if (isAt({TopLeft, Top, TopRight})) inwards.y = -shift;
        if (isAt({BottomLeft, Bottom, BottomRight})) inwards.y = shift;
    }
    UiRect& rect = UiRect::Of(object());
    rect.position(rect.position() + inwards);
}

}  // namespace game
