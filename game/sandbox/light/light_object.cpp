#include "game/sandbox/light/light_object.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(LightObject, "PAVEN.LightObject");

std::vector<const LightObject*> LightObject::SeenBy(const Camera& camera, uint32_t layers) {
    std::vector<const LightObject*> seen;
    for (const LightObject* light : Listed<LightObject>::all()) {
        if (!light->running() || light->leaving() || !light->shape() || light->color.a <= 0) continue;
        const SceneObject& object = light->object();
        const Rect reach = BoundsOf(CornersOf(light->shape()->place(), object.placement()));
        if (layers >> object.layer() & 1 && camera.Sees(object) && reach.Overlaps(camera.view()))
            seen.push_back(light);
    }
    return seen;
}

void LightObject::Draw(Painter& painter, Color its) const {
    painter.Quad(*shape()->texture, CornersOf(shape()->place(), object().placement()), shape()->uv(), its);
}

}  // namespace game
