#include "engine/pointer/hit.h"

#include <algorithm>
#include <cstdint>
#include <ranges>
#include <tuple>

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sorting_group.h"
#include "engine/drawing/sorting_layers.h"
#include "engine/geometry/colliders.h"
#include "engine/pointer/touchable.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

// What shows an object: something on it or below it, or else what it is a part of.
const Renderer* LookOf(const SceneObject& object) {
    const auto* own = object.GetBelow<Renderer>();
    return own ? own : object.GetAbove<Renderer>();
}

// The outermost group around an object, with which it is drawn. Null when it stands alone.
const SortingGroup* WholeOf(const SceneObject& object) {
    const SortingGroup* whole = nullptr;
    for (const SceneObject* at = &object; at; at = at->parent())
        if (const auto* group = at->Get<SortingGroup>(); group && group->running()) whole = group;
    return whole;
}

// What is greater lies on top: by sorting layer, nearness of the whole and then of the part, when it was
// drawn, and when it was made.
using Height = std::tuple<int, float, float, uint64_t, uint32_t>;

Height HeightOf(const Component& component, bool overCameras = false) {
    const SceneObject& object = component.object();
    const Renderer* look = LookOf(object);
    const uint64_t drawnAt = look ? look->drawnAt() : 0;
    // What lies over all cameras is drawn as it stands, whatever its layer and z.
    if (overCameras) return {0, 0, 0, drawnAt, component.id()};
    const SortingGroup* whole = WholeOf(object);
    const Sorted* sorted = whole ? static_cast<const Sorted*>(whole) : look;
    const float near = -object.worldPosition().z;
    return {sorted ? SortingLayers::Find(sorted->sortingLayer()) : 0,
            whole ? -whole->object().worldPosition().z : near, near, drawnAt, component.id()};
}

// Without a camera, the point counts in screen pixels.
Hit HitThrough(const Camera* camera, Vec2 point) {
    Hit hit;
    Height top;
    const auto offer = [&](const Component& component, bool onUi) {
        const Height height = HeightOf(component, !camera);
        if (hit.object && height < top) return;
        top = height;
        hit = {component.object(), onUi};
    };

    for (const Touchable* touchable : Listed<Touchable>::all()) {
        const Component& component = touchable->component();
        if (component.running() && touchable->TouchedAt(point) && touchable->camera() == camera &&
            !component.leaving())
            offer(component, true);
    }
    if (camera)
        for (const Collider* collider : Colliders::At(point))
            if (camera->Touches(collider->object())) offer(*collider, false);
    return hit;
}

}  // namespace

Hit HitTest(Vec2 screen) {
    if (Hit hit = HitThrough(nullptr, screen); hit.object) return hit;
    for (const Camera* camera : std::views::reverse(Camera::all())) {
        if (camera->target) continue;  // it does not show anything on the screen
        if (Hit hit = HitThrough(camera, camera->ToWorld(screen)); hit.object) return hit;
    }
    return {};
}

std::vector<Collider*> FromTop(std::vector<Collider*> colliders, uint32_t layers) {
    std::erase_if(colliders, [&](const Collider* each) { return !(layers >> each->object().layer() & 1); });
    std::ranges::sort(colliders, std::greater(), [](const Collider* each) { return HeightOf(*each); });
    return colliders;
}

}  // namespace engine
