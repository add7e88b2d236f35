#include "engine/drawing/camera.h"

#include <algorithm>

#include "engine/drawing/painter.h"
#include "engine/drawing/renderer.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"

namespace engine {

COMPONENT(Camera, "Engine.Camera");

Rect Camera::view() const {
    const Vec2 middle = object().worldPosition(), screen = Screen::size();
    const Vec2 half{size * screen.x / screen.y, size};
    return {middle - half, middle + half};
}

Vec2 Camera::ToWorld(Vec2 screen) const {
    const Rect seen = view();
    return seen.min + screen / Screen::size() * seen.size();
}

Vec2 Camera::ToScreen(Vec2 world) const {
    const Rect seen = view();
    return (world - seen.min) / seen.size() * Screen::size();
}

bool Camera::Sees(const SceneObject& object) const { return layers >> object.layer() & 1; }

bool Camera::Touches(const SceneObject& object) const {
    return Sees(object) && touchLayers >> object.layer() & 1;
}

Camera* Camera::Main() {
    for (Camera* camera : all())
        if (camera->object().tag == "MainCamera") return camera;
    return nullptr;
}

std::vector<Camera*> Camera::all() {
    std::vector<Camera*> cameras = Listed<Camera>::all();
    std::erase_if(cameras, [](Camera* camera) { return !camera->running() || camera->leaving(); });
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    return cameras;
}

void Camera::DrawAll() {
    static uint64_t drawn = 0;
    std::vector<Renderer*> renderers = Scenes::FindAll<Renderer>();
    std::erase_if(renderers, [](Renderer* renderer) { return !renderer->running(); });
    std::ranges::stable_sort(renderers, {}, [](const Renderer* renderer) {
        return std::tuple(renderer->layer_, renderer->order_, -renderer->object().worldPosition().z);
    });

    Screen::Begin();
    Painter& painter = Painter::Get();
    for (Camera* camera : all()) {
        painter.Look(camera->view());
        if (camera->background.a > 0) painter.Fill(camera->background);
        for (Renderer* renderer : renderers) {
            if (!camera->Sees(renderer->object())) continue;
            renderer->Draw(painter);
            renderer->drawnAt_ = ++drawn;
        }
    }
    painter.Flush();
}

}  // namespace engine
