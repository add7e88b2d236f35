// The sheet on which elements of the interface lie. A page with a button at its top left, in a scene file:
//
//     {"name": "Page", "components": {"Engine.Canvas": {"mode": "Camera"}, "Engine.CanvasScaler": {}},
//      "children": [{"name": "HomeBtn", "components": {
//        "Engine.UiRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "position": [110, -110]},
//        "Engine.Image": {"sprite": "Contents/Common/Textures/UI/HomeBtn"},
//        "Engine.Button": {}}}]}
#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/drawing/sorting_group.h"

namespace engine {

class Camera;

// Overlay lies over all that cameras draw; its world is the screen, in pixels. Camera fills the view of a
// camera, in front of all that stands there. World lies where its object is.
enum class CanvasMode { Overlay, Camera, World };
ENUM_NAMES(CanvasMode, Overlay, Camera, World)

// Its rectangle is as large as the screen, in units that a CanvasScaler beside it decides; only a World
// canvas has its own size. A canvas inside another is a part of it. While one is off, or on a layer that its
// camera doesn't see, neither are its elements seen.
class Canvas final : public SortingGroup {
 public:
    // Above the layers of the world, if nothing else is said.
    Canvas() { sortingLayer("UI"); }
    // Inside another one, it lies there like any element, if nothing else is said.
    void OnNewParent() override;

    CanvasMode mode() const { return mode_; }
    void mode(CanvasMode mode);
    // Whose view it fills, or who looks at it; the main camera when there is none.
    Ref<Camera> camera() const { return camera_; }
    void camera(Ref<Camera> camera);

    // Do fingers feel what lies on it?
    bool touchable = true;

    MORE_FIELDS(SortingGroup, mode, camera, touchable)

    // How many pixels of the screen make one of its units.
    float scale() const;
    // The next canvas around it; null for the outermost.
    const Canvas* outer() const;
    // Is it on, with all canvases around it?
    bool on() const;
    // The camera that shows it; null when it lies over all of them, and when there is none.
    const Camera* eye() const;
    bool ShownBy(const Camera* camera) const override;

    // Takes its place on the screen. It also does so by itself in every frame, when the cameras have moved.
    void Fit();

    // Where a point of the screen lies in the world that an object is in: that of its canvas, or else of the
    // main camera.
    static Vec2 ToWorld(const SceneObject& object, Vec2 screen);
    // Where a point of its world lies on the screen.
    Vec2 ToScreen(Vec2 world) const;

    void OnEnable() override { Fit(); }
    void OnLateFrame() override { Fit(); }
    int latePriority() const override { return late::pinnedToCamera; }

 private:
    const Canvas& outermost() const;

    CanvasMode mode_ = CanvasMode::Overlay;
    Ref<Camera> camera_;
};

}  // namespace engine
