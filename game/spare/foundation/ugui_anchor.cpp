/*
 * Translates a side into an anchor point and sets it on the object's UiRect, at creation and at
 * later changes.
 */
#include "game/spare/foundation/ugui_anchor.h"

#include <iterator>

#include "engine/ui/ui_rect.h"

namespace game {

COMPONENT(UGUIAnchor, "UGUIAnchor");

void UGUIAnchor::side(Side side) {
    // In the order of the sides.
    constexpr Vec2 points[] = {{0, 0},    {0, 0.5f}, {0, 1},    {0.5f, 1},   {1, 1},
                               {1, 0.5f}, {1, 0},    {0.5f, 0}, {0.5f, 0.5f}};
    side_ = side;
    const auto index = static_cast<size_t>(side);
    if (index >= std::size(points)) return;
    UiRect& rect = UiRect::Of(object());
    // Both anchors get the same point; Top, with index 3, gives (0.5, 1).
    rect.anchorMin(points[index]);
    rect.anchorMax(points[index]);
}

}  // namespace game
