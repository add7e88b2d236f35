/*
 * Tells the cover's material in each frame where its hole is and how large, shrinking it onto the
 * target as scale goes from 0 to 1.
 */
#include "game/spare/panels/library/shape_mask_adapter.h"

#include <glm/common.hpp>

#include "engine/scene/scene_object.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(ShapeMaskAdapter, "PVLibraryTarnUGUI.ShapeMaskAdapter");

void ShapeMaskAdapter::OnFirstFrame() {
    graphic = Need<Graphic>();
    // The canvas is looked up only here, so the target must be set before the first frame.
    if (!target) return;
    canvas = target->object().GetAbove<Canvas>();
    canvasScaler = target->object().GetAbove<CanvasScaler>();
}

void ShapeMaskAdapter::OnFrame() {
    if (!target || !canvasScaler) return;
    // The canvas is longer than what it is laid out for on screens of another shape.
    const Vec2 whole = canvas ? UiRect::Of(canvas->object()).size() : Vec2(0);
    // Twice the canvas, so that the hole still reaches the far edge when the target sits in a
    // corner.
    const Vec2 open = 2.0f * glm::max(canvasScaler->referenceSize(), whole);
    // For a target 200 wide and an open width of 2000, a scale of 0.5 gives 1100.
    const Vec2 hole = OnCanvas(*target).size() * scale + (1 - scale) * open;
    const Vec2 middle = object().ToLocal(target->object().worldPosition());
    Material& material = graphic->material();
    material.Set("_HalfWidth", hole.x / 2);
    material.Set("_HalfHeight", hole.y / 2);
    material.Set("_Center", Vec4(middle, OnCanvas(graphic->rect()).size()));
    material.Set("_Size", size);
}

Rect ShapeMaskAdapter::OnCanvas(const UiRect& element) const {
    if (!canvas) return {};
    const Corners corners = element.corners();
    return {canvas->object().ToLocal(corners[0]), canvas->object().ToLocal(corners[2])};
}

}  // namespace game::PVLibraryTarnUGUI
