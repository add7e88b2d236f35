// Pins an element of the interface to a side or corner of what it lies on.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class UGUIAnchor final : public Component {
 public:
    enum class Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center };

    Side side() const { return side_; }
    // One that is none of these changes nothing.
    void side(Side side);

    FIELDS(side)

    void OnCreate() override { side(side_); }

 private:
    Side side_ = Side::Center;
};

ENUM_NAMES(UGUIAnchor::Side, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center)

}  // namespace game
