/*
 * Collects the lights that a camera can see from the listed lamps, passing over those that are
 * covered or give no light, and returns them as plain values that can be compared and drawn later.
 */
#include "game/sandbox/light/light_object.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(LightObject, "PAVEN.LightObject");

// It tests the lamp's own position, not the whole shape that it lights. Empty entries are skipped.
bool LightObject::IsCovered() const {
    return std::ranges::any_of(covers, [this](const Ref<Collider>& each) {
        return each && each->Contains(object().worldPosition());
    });
}

std::vector<LightObject::Light> LightObject::SeenBy(const Camera& camera, uint32_t layers) {
    std::vector<Light> seen;
    for (const LightObject* lamp : Listed<LightObject>::all()) {
        const Sprite* shape = lamp->shape();
        if (!lamp->running() || lamp->leaving() || !shape || lamp->color.a <= 0 || lamp->IsCovered())
            continue;
        const SceneObject& object = lamp->object();
        const Corners corners = CornersOf(shape->place(), object.placement());
        // The layer is a bit number: for layer 3 and a mask of 8, 8 >> 3 & 1 is 1, so the lamp
        // counts.
        if (layers >> object.layer() & 1 && camera.Sees(object) && BoundsOf(corners).Overlaps(camera.view()))
            seen.push_back({shape->texture, shape->uv(), corners, lamp->color});
    }
    return seen;
}

}  // namespace game
