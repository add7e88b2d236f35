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
#include "engine/pointer/drawn_thing.h"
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

// Is it drawn there, beside its collider, like long hair?
bool LooksOutAt(const DrawnThing& thing, Vec2 point) {
    constexpr float far = 1.5f;
    const Collider* body = thing.body();
    return body && !body->leaving() && thing.kind() != DrawnThing::Kind::Background && body->canBeHit() &&
           Rect(body->bounds().min - far, body->bounds().max + far).Contains(point) &&
           !body->Contains(point) && thing.DistanceTo(point) == 0;
}

// All that feels a finger there, the topmost first. Without a camera, the point counts in screen pixels.
std::vector<Hit> AllAt(const Camera* camera, Vec2 point) {
    std::vector<std::pair<Height, Hit>> found;
    const auto add = [&](const Component& component, bool onUi) {
        found.emplace_back(HeightOf(component), Hit{component.object(), onUi});
    };
    for (const Touchable* touchable : Listed<Touchable>::all()) {
        const Component& component = touchable->component();
        if (component.running() && touchable->TouchedAt(point) && touchable->camera() == camera &&
            !component.leaving())
            add(component, true);
    }
    if (camera) {
        for (const Collider* collider : Colliders::At(point))
            if (camera->Touches(collider->object())) add(*collider, false);
        for (const DrawnThing* thing : Listed<DrawnThing>::all())
            if (LooksOutAt(*thing, point) && camera->Touches(thing->body()->object()))
                add(*thing->body(), false);
    }
    std::ranges::sort(found, std::greater(), &std::pair<Height, Hit>::first);
    std::vector<Hit> all;
    for (auto& [height, hit] : found) all.push_back(std::move(hit));
    return all;
}

// A finger means what it sees, also behind somebody's empty corner, or else a small thing right beside it.
Hit HitThrough(const Camera* camera, Vec2 point) {
    using Kind = DrawnThing::Kind;
    const std::vector<Hit> all = AllAt(camera, point);
    const Hit* beside = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (const Hit& each : all) {
        const auto* thing = each.onUi ? nullptr : each.object->GetAbove<DrawnThing>();
        if (!thing) break;
        const Kind kind = thing->kind();
        const float distance = thing->DistanceTo(point);
        if (distance == 0) {
            if (kind == Kind::Small || (kind == Kind::Large && !beside)) return each;
            break;
        }
        if (distance >= least) continue;
        least = distance;
        beside = &each;
    }
    if (beside) return *beside;
    return all.empty() ? Hit() : all.front();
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
