#include "game/sandbox/toy.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/drawing/camera.h"
#include "engine/drawing/sorted.h"
#include "engine/geometry/colliders.h"
#include "engine/motion/sequence.h"
#include "engine/pointer/hit.h"
#include "game/frame/views/control_manager.h"
#include "game/sandbox/draggable.h"

namespace game::Sandbox {

namespace {

constexpr float grown = 1.1f;
// What is put down a little too low on a shelf still stands on it.
constexpr float stepUp = 0.3f;
// In units per second, every second.
constexpr float gravity = 60;
constexpr float hop = 0.15f;
// Furniture has order 0.
constexpr int beforeFurniture = 1000;

// How high the ground is under somebody's feet.
float GroundBelow(Vec2 feet, float lowest) {
    for (const Colliders::Hit& hit : Colliders::Below(feet + Vec2(0, stepUp))) {
        if (hit.collider->object().tag != "Ground") continue;
        // Where the ground is deep, like the floor, one stands anywhere on it.
        lowest = std::max(lowest, hit.distance > 0 ? hit.point.y : feet.y);
    }
    return lowest;
}

// Where somebody comes to stand who is let go there: on the ground, in view, and not behind the interface.
Vec2 FindPlace(const Rect& body, const Camera& camera) {
    const Rect view = camera.view();
    const Vec2 size = body.size(), middle = view.center();
    // A question covers all of the room for a while; nobody has to make way for it.
    const bool allCovered = HitTest(camera.ToScreen(middle)).onUi;
    const float inwards = body.center().x > middle.x ? -0.25f : 0.25f;
    const Vec2 outerSide = size * Vec2(inwards < 0 ? 0.9f : 0.1f, 0.5f);
    Vec2 corner = glm::clamp(body.min, view.min, view.max - size);
    while (true) {
        corner.y = GroundBelow(corner + Vec2(size.x * 0.5f, 0), view.min.y);
        const Vec2 side = corner + outerSide;
        const bool pastMiddle = (side.x - middle.x) * inwards > 0;
        if (allCovered || pastMiddle || !HitTest(camera.ToScreen(side)).onUi) return corner;
        corner.x += inwards;
    }
}

}  // namespace

COMPONENT(Toy, "Sandbox.Toy");

void Toy::OnCreate() { scale_ = object().localScale(); }

void Toy::OnFrame() {
    // At first, and when the window has become narrower. What shields a page that comes would be in the way.
    const bool isShielded = Framework::ControlManager::isLocked();
    if (!held() && !isShielded && Camera::Main()->view() != view_) PutDown();
}

void Toy::OnPointerDown(PointerEvent&) {
    KillTweens(object());
    ScaleTo(object(), scale_ * grown, 0.2f).Ease(Ease::OutBack);
    RotateTo(object(), 0, 0.2f);
    Need<Sorted>().sortingLayer("Foreground");
}

void Toy::OnPointerUp(PointerEvent&) {
    // Another finger may still have it.
    if (!held()) PutDown();
}

bool Toy::held() const { return Need<Draggable>().held(); }

void Toy::PutDown() {
    const Camera* camera = Camera::Main();
    if (!camera) return;  // the whole scene goes
    view_ = camera->view();
    const auto& box = Need<BoxCollider>();
    const Vec2 toMin = (box.offset() - box.size() * 0.5f) * scale_, toMax = toMin + box.size() * scale_;
    const Vec2 here = object().worldPosition();
    const Vec2 corner = FindPlace({here + toMin, here + toMax}, *camera), place = corner - toMin;

    KillTweens(object());
    ScaleTo(object(), scale_, 0.2f);
    RotateTo(object(), 0, 0.2f);
    const float fall = std::sqrt(2 * std::max(here.y - place.y, 0.2f) / gravity);
    Sequence()
        .Append(MoveTo(object(), place, fall, In::World).Ease(Ease::InQuad))
        .Call([this, ground = corner.y] { Land(ground); })
        .Append(JumpTo(object(), place, hop, 1, 0.25f, In::World))
        .Owner(object());
}

void Toy::Land(float ground) {
    auto& sorted = Need<Sorted>();
    sorted.sortingLayer("Default");
    // Who stands lower on the screen is nearer.
    sorted.order(beforeFurniture - static_cast<int>(ground * 100));
    onLand();
}

}  // namespace game::Sandbox
