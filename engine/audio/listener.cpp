#include "engine/audio/listener.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"

namespace engine {

float Listener::Hears(Vec2 place, float near, float far) {
    const Camera* camera = Camera::Main();
    if (!camera) return 1;
    const float distance = glm::length(place - Vec2(camera->object().worldPosition()));
    if (distance <= near) return 1;
    return far > near ? std::max(0.f, (far - distance) / (far - near)) : 0;
}

}  // namespace engine
