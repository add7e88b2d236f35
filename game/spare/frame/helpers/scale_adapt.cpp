#include "game/spare/frame/helpers/scale_adapt.h"

#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(ScaleAdapt, "ScaleAdapt");

void ScaleAdapt::OnCreate() { object().localPosition(initLocalPosition); }

void ScaleAdapt::OnLateFrame() {
    if (!scaleAdapt || !object().parent()) return;
    Scale2D = object().parent()->localScale();
    // Nothing can be seen below a flat one, and nothing would bring it back to its size.
    if (Scale2D.x == 0 || Scale2D.y == 0) return;
    object().localScale(1.0f / Scale2D);
    object().localPosition(Vec3(Vec2(initLocalPosition) / Scale2D, initLocalPosition.z));
}

}  // namespace game
