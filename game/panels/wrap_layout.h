// Puts elements of all sizes beside each other like words, and begins a new line when one is full.
#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class UiRect;
}

namespace game {

using namespace engine;

// It does so once, in its first frame, and whenever it is told to.
class WrapLayout final : public Component {
 public:
    // Rows that make the rectangle higher, or columns that make it wider.
    enum class Constraint { FixedWidth, FixedHeight };
    enum class TextAnchor {
        UpperLeft,
        UpperCenter,
        UpperRight,
        MiddleLeft,
        MiddleCenter,
        MiddleRight,
        LowerLeft,
        LowerCenter,
        LowerRight
    };
    struct Padding {
        int left = 0, right = 0, top = 0, bottom = 0;
        FIELDS(left, right, top, bottom)
    };

    Padding padding;
    TextAnchor childAlignment = TextAnchor::UpperLeft;
    Vec2 spacing{0, 0};
    Constraint constraint = Constraint::FixedWidth;
    // These stay where they are.
    std::vector<Ref<UiRect>> ignoreList;

    FIELDS(padding, childAlignment, spacing, constraint, ignoreList)

    void RebuildLayout();
    void OnFirstFrame() override { RebuildLayout(); }
};

ENUM_NAMES(WrapLayout::Constraint, FixedWidth, FixedHeight)
ENUM_NAMES(WrapLayout::TextAnchor, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight,
           LowerLeft, LowerCenter, LowerRight)

}  // namespace game
