/*
 * Fits a canvas to the screen or to a camera's view, and converts points between the two. The
 * outermost canvas alone decides the mode and the camera, so inner ones ask upwards and Fit leaves
 * them as they are. A new mode, a new camera, enabling and the late frame all lead to Fit, which
 * works out size, scale, rotation and position afresh.
 */
#include "engine/ui/canvas.h"

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/ui_rect.h"

namespace engine {

COMPONENT(Canvas, "Engine.Canvas");

namespace {

// Nearer than anything that stands in the world of a camera, and the nearer the higher its order.
float DepthOf(const Canvas& canvas) { return -100 - static_cast<float>(canvas.order()) / 1000; }

}  // namespace

void Canvas::OnNewParent() {
    if (outer()) sortingLayer("Default");
}

void Canvas::mode(CanvasMode mode) {
    mode_ = mode;
    Fit();
}

void Canvas::camera(Ref<Camera> camera) {
    camera_ = std::move(camera);
    Fit();
}

float Canvas::scale() const {
    const float size = object().worldScale().y;
    const Camera* camera = eye();
    // At a world scale of 0.01, with a view 10 high on a screen of 1080 pixels, a unit is 0.01 *
    // 1080 / 10 = 1.08 pixels.
    return camera ? size * Screen::size().y / camera->view().size().y : size;
}

const Canvas* Canvas::outer() const {
    const SceneObject* parent = object().parent();
    return parent ? parent->GetAbove<Canvas>() : nullptr;
}

const Canvas& Canvas::outermost() const { return outer() ? outer()->outermost() : *this; }

bool Canvas::on() const { return enabled() && (!outer() || outer()->on()); }

const Camera* Canvas::eye() const {
    const Canvas& whole = outermost();
    if (whole.mode_ == CanvasMode::Overlay) return nullptr;
    return whole.camera_ ? whole.camera_.get() : Camera::Main();
}

bool Canvas::ShownBy(const Camera* camera) const {
    if (camera && !camera->Sees(object())) return false;
    const CanvasMode mode = outermost().mode_;
    // For an overlay, both camera and eye() are null, and that match shows it. In Camera mode they
    // can both be null as well, when there is no camera at all; the last test keeps the canvas
    // hidden then.
    return mode == CanvasMode::World ? camera != nullptr
                                     : camera == eye() && (camera || mode == CanvasMode::Overlay);
}

void Canvas::Fit() {
    if (mode_ == CanvasMode::World || outer()) return;
    const bool overlay = mode_ == CanvasMode::Overlay;
    const Camera* camera = eye();
    const Vec2 outerScale = object().parent() ? object().parent()->worldScale() : Vec2(1);
    // Without a camera there is no view to fill, and a parent scaled to 0 would be divided by
    // below. The canvas keeps its last place.
    if ((!overlay && !camera) || outerScale.x * outerScale.y == 0) return;

    const Vec2 screen = Screen::size();
    const Rect view = overlay ? Rect{{0, 0}, screen} : camera->view();
    const auto* scaler = object().Get<CanvasScaler>();
    const Vec2 size = screen / (scaler && scaler->enabled() ? scaler->ScaleOn(screen) : 1);

    UiRect& rect = UiRect::Of(object());
    rect.size(size);
    // Size times both scales must give the view: one 16 wide, filled by 1600 units under a parent
    // scaled by 2, needs 16 / 1600 / 2 = 0.005.
    object().localScale(view.size() / size / outerScale);
    object().worldRotation(0);
    // The position is that of the pivot, so a pivot of 0.5 puts it in the middle of the view.
    object().worldPosition(Vec3(view.min + view.size() * rect.pivot(), overlay ? 0 : DepthOf(*this)));
}

Vec2 Canvas::ToWorld(const SceneObject& object, Vec2 screen) {
    const auto* canvas = object.GetAbove<Canvas>();
    const Camera* camera = canvas ? canvas->eye() : Camera::Main();
    return camera ? camera->ToWorld(screen) : screen;
}

Vec2 Canvas::ToScreen(Vec2 world) const {
    const Camera* camera = eye();
    return camera ? camera->ToScreen(world) : world;
}

}  // namespace engine
