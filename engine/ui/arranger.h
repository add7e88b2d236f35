// What layouts and lists have in common: elements that stand in lines.
#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {

class UiRect;

class Arranger : public Component {
 public:
    // Kept free between the elements.
    Vec2 spacing{0, 0};
    // Kept free around them all: left, bottom, right, top.
    Vec4 padding{0, 0, 0, 0};
    // Where they go when there is room left: 0 0 is the bottom left, 1 1 the top right.
    Vec2 alignment{0, 1};

    FIELDS(spacing, padding, alignment)

 protected:
    // Rows go from left to right and lie below each other; columns go down and stand beside each other.
    enum class Lines { Rows, Columns };

    struct Arrangement {
        // The top left corner of each element, counted rightwards and down from that of the whole.
        std::vector<Vec2> corners;
        // How large the whole is, with its padding.
        Vec2 size;
    };
    // Puts elements of these sizes in lines of so many, inside a rectangle that is so large.
    Arrangement Arrange(const std::vector<Vec2>& sizes, int inLine, Lines lines, Vec2 room) const;

    // Moves an element to such a corner inside its parent.
    static void Put(UiRect& element, const UiRect& parent, Vec2 corner);
};

}  // namespace engine
