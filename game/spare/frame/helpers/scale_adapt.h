// Keeps an object's size and distance the same, however its parent grows or shrinks.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class ScaleAdapt final : public Component {
 public:
    // The parent's scale, as it was last seen.
    Vec2 Scale2D{1, 1};
    bool scaleAdapt = false;
    // Where it stands while the parent has scale 1.
    Vec3 initLocalPosition{0, 0, 0};

    FIELDS(Scale2D, scaleAdapt, initLocalPosition)

    void OnCreate() override;
    void OnLateFrame() override;
};

}  // namespace game
