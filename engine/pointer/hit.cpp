#include "engine/pointer/hit.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <ranges>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawn_behind.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sorting_group.h"
#include "engine/drawing/sorting_layers.h"
#include "engine/geometry/colliders.h"
#include "engine/pointer/shown_part.h"
#include "engine/pointer/touchable.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

// What shows an object: the first on it or below it that is drawn, but not what can be touched itself.
const Sorted* LookOf(const SceneObject& object) {
    if (!object.activeInScene()) return nullptr;
    for (const Sorted* own : object.GetAll<Sorted>())
        if (own->running()) return own;
    for (const SceneObject* child : object.children())
        if (const Sorted* look = child->Get<Collider>() ? nullptr : LookOf(*child)) return look;
    return nullptr;
}

// Its place among its neighbours: by sorting layer, order and nearness, and else by when it was drawn.
using Place = std::tuple<int, int, float, uint64_t>;

Place PlaceOf(const Sorted& drawn) {
    const auto* picture = drawn.object().GetBelow<Renderer>();
    return {SortingLayers::Find(drawn.sortingLayer()), drawn.order(), -drawn.object().worldPosition().z,
            picture ? picture->drawnAt() : 0};
}

// Where something lies in the order in which all is drawn: the places of the groups around it, from the
// outermost in, then its own, and when it was made. What is greater covers the rest.
using Height = std::pair<std::vector<Place>, uint32_t>;

Height HeightOf(const Component& component) {
    const SceneObject& object = component.object();
    const Sorted* look = LookOf(object);
    // Without one, it lies where a plain picture on it would.
    std::vector<Place> places{look ? PlaceOf(*look) : Place(0, 0, -object.worldPosition().z, 0)};
    bool isBeside = false;
    for (const SceneObject* at = look ? &look->object() : &object; at; at = at->parent()) {
        const auto* group = at->Get<SortingGroup>();
        if (!group || !group->running() || std::exchange(isBeside, false)) continue;
        if (group != look) places.push_back(PlaceOf(*group));
        isBeside = DrawnBehind::Is(*at);
        if (isBeside) places.back() = Place(std::numeric_limits<int>::min(), 0, 0, 0);
    }
    std::ranges::reverse(places);
    return {std::move(places), component.id()};
}

// Without a camera, the point counts in screen pixels.
Hit HitThrough(const Camera* camera, Vec2 point) {
    // The topmost of what shows at the point, and what merely lies near it.
    Hit met;
    Height top;
    struct Neighbour {
        Height height;
        float distance;
        Hit hit;
    };
    std::vector<Neighbour> near;
    const auto offer = [&](const Component& component, bool onUi) {
        Height height = HeightOf(component);
        const Hit hit{component.object(), onUi};
        const auto* shown = component.object().Get<ShownPart>();
        if (const float distance = shown ? shown->DistanceTo(point) : 0; distance > 0) {
            near.push_back({std::move(height), distance, hit});
        } else if (!met.object || height >= top) {
            top = std::move(height);
            met = hit;
        }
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
    if (met.object) {
        if (met.object->Get<ShownPart>()) return met;
        std::erase_if(near, [&](const Neighbour& each) { return each.height < top; });
    }
    const auto nearest = std::ranges::min_element(near, {}, &Neighbour::distance);
    return nearest == near.end() ? met : nearest->hit;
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
