#include "engine/screen/camera.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/screen/painter.h"
#include "engine/screen/screen.h"
#include "engine/screen/sprite.h"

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

std::vector<Camera*> Camera::all() {
    std::vector<Camera*> cameras = Scenes::FindAll<Camera>();
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](Camera* a, Camera* b) { return a->depth < b->depth; });
    return cameras;
}

void Camera::DrawAll() {
    std::vector<Sprite*> sprites = Scenes::FindAll<Sprite>();
    std::stable_sort(sprites.begin(), sprites.end(), [](Sprite* a, Sprite* b) {
        if (a->order != b->order) return a->order < b->order;
        return a->object().worldPosition().z > b->object().worldPosition().z;
    });

    Painter& painter = Screen::Begin();
    for (Camera* camera : all()) {
        painter.Look(camera->view());
        if (camera->background.a > 0) painter.Fill(camera->background);
        for (Sprite* sprite : sprites)
            if (camera->Sees(sprite->object())) sprite->Draw(painter);
    }
    painter.Flush();
}

}  // namespace engine
