#include "game/characters/playmate.h"

#include <algorithm>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/geometry/colliders.h"
#include "game/characters/seat.h"
#include "game/sandbox/toy.h"

namespace game::Characters {

namespace {

constexpr int idle = 0, landing = 2, carried = 3;
constexpr float danceSeconds = 8;

bool IsSeat(Vec2 place) {
    return std::ranges::any_of(Colliders::At(place),
                               [](const Collider* collider) { return collider->object().Get<Seat>(); });
}

}  // namespace

COMPONENT(Playmate, "Characters.Playmate");

void Playmate::OnCreate() {
    object().Get<Sandbox::Toy>()->onLand.Add(this, [this] { Restart(acting_, Land()); });
}

void Playmate::OnPointerDown(PointerEvent&) {
    tapped_ = true;
    acting_.Stop();
    Act(carried);
    Sit(false);
}

void Playmate::OnBeginDrag(PointerEvent&) { tapped_ = false; }

Routine Playmate::Land() {
    Sit(IsSeat(Vec2(object().worldPosition()) - Vec2(0, 0.05f)));
    Act(landing);
    // It is asked for only once.
    co_await NextFrame();
    Act(idle);
    if (!std::exchange(tapped_, false)) co_return;
    Act(dance);
    co_await Seconds(danceSeconds);
    Act(idle);
}

void Playmate::Act(int action) { object().GetBelow<Animator>()->SetInt("aniBodyNum", action); }

void Playmate::Sit(bool sits) {
    auto& animator = *object().GetBelow<Animator>();
    animator.SetBool("isSitting", sits);
    animator.object().localPosition(Vec2(0, sits ? -lap : 0));
}

}  // namespace game::Characters
