#include "engine/drawing/camera.h"

#include <algorithm>
#include <utility>

#include "engine/drawing/drawing_order.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"

namespace engine {

COMPONENT(Camera, "Engine.Camera");

Rect Camera::view() const {
    const Vec2 middle = object().worldPosition(), screen = pictureSize();
    const Vec2 half{size * screen.x / screen.y, size};
    return {middle - half, middle + half};
}

Vec2 Camera::pictureSize() const { return target ? target->size() : Screen::size(); }

Vec2 Camera::ToWorld(Vec2 screen) const {
    const Rect seen = view();
    return seen.min + screen / pictureSize() * seen.size();
}

Vec2 Camera::ToScreen(Vec2 world) const {
    const Rect seen = view();
    return (world - seen.min) / seen.size() * pictureSize();
}

bool Camera::Sees(const SceneObject& object) const {
    return layers >> object.layer() & 1 && object.worldPosition().z >= nearest;
}

bool Camera::Touches(const SceneObject& object) const {
    return Sees(object) && touchLayers >> object.layer() & 1;
}

std::vector<Camera*> Camera::all() {
    std::vector<Camera*> cameras = Listed<Camera>::all();
    std::erase_if(cameras, [](Camera* camera) { return !camera->running() || camera->leaving(); });
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    return cameras;
}

Camera* Camera::Main() {
    for (Camera* camera : all())
        if (camera->object().tag == "MainCamera") return camera;
    return nullptr;
}

void Camera::Draw() {
    if (!Screen::isOpen()) return;
    SortAllDrawn();
    DrawSorted();
}

void Camera::DrawInto(RenderTexture& picture, uint32_t only) {
    const Ref<RenderTexture> itsTarget = std::exchange(target, picture);
    const uint32_t itsLayers = std::exchange(layers, only);
    picture.Clear();
    Draw();
    target = itsTarget;
    layers = itsLayers;
}

void Camera::DrawSorted() const {
    Painter& painter = Painter::Get();
    painter.Look(target.get(), view());
    if (background.a >= 1) {
        painter.Clear(background);
    } else if (background.a > 0) {
        painter.Use();
        painter.Quad(CornersOf(view(), {}), background);
    }
    DrawAllSeen(this, painter);
}

void Camera::DrawAll() {
    const Rect pixels{{0, 0}, Screen::size()};
    Painter& painter = Painter::Get();
    painter.Look(nullptr, pixels);
    Screen::Begin();
    painter.Clear({0, 0, 0, 1});

    SortAllDrawn();
    for (const Camera* camera : all()) camera->DrawSorted();
    painter.Look(nullptr, pixels);
    DrawAllSeen(nullptr, painter);
    if (Screen::isSeen()) Painter::Finish();
}

}  // namespace engine
