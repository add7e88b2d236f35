#include "game/characters/playmate.h"

#include <utility>

#include "engine/animation/animator.h"
#include "engine/drawing/sorted.h"
#include "engine/geometry/colliders.h"
#include "engine/motion/tween.h"
#include "game/characters/bed.h"
#include "game/characters/seat.h"
#include "game/sandbox/toy.h"

namespace game::Characters {

namespace {

// What "aniBodyNum" and "mouthEnumInt" are for these.
constexpr int idle = 0, landing = 2, carried = 3;
constexpr int awake = 0, asleep = 7;
constexpr float danceSeconds = 8;
constexpr float turnSeconds = 0.2f;
// Toys hop that long when they have landed.
constexpr float hopSeconds = 0.25f;
// Mattresses have order 0, and quilts 2.
constexpr int underQuilt = 1;

// What somebody stands on who has its soles there, if it is a Seat or a Bed.
template <class Place>
Place* FindBelow(Vec2 soles) {
    for (const Collider* collider : Colliders::At(soles - Vec2(0, 0.05f)))
        if (Place* found = collider->object().Get<Place>()) return found;
    return nullptr;
}

}  // namespace

COMPONENT(Playmate, "Characters.Playmate");

void Playmate::OnCreate() {
    Need<Sandbox::Toy>().onLand.Add(this, [this] { Restart(acting_, Land()); });
}

void Playmate::OnPointerDown(PointerEvent& event) {
    if (bed_) Wake(event);
    tapped_ = true;
    acting_.Stop();
    Act(carried);
    Sit(false);
}

void Playmate::OnBeginDrag(PointerEvent&) { tapped_ = false; }

Routine Playmate::Land() {
    const Vec2 soles = object().worldPosition();
    Bed* bed = FindBelow<Bed>(soles);
    if (bed && !bed->sleeper && !tapped_) {
        Sleep(*bed);
        co_return;
    }
    Sit(FindBelow<Seat>(soles));
    Act(landing);
    // It is asked for only once.
    co_await NextFrame();
    Act(idle);
    if (!std::exchange(tapped_, false)) co_return;
    Act(dance);
    co_await Seconds(danceSeconds);
    Act(idle);
}

void Playmate::Sleep(Bed& bed) {
    bed_ = bed;
    bed.sleeper = object();
    Act(idle);
    object().NeedBelow<Animator>().SetInt("mouthEnumInt", asleep);
    // Toys stand on the ground.
    Need<Sandbox::Toy>().enabled(false);
    Need<Sorted>().order(underQuilt);
    const Vec2 pillow = Vec2(bed.object().worldPosition()) + bed.pillow;
    MoveTo(object(), pillow - Vec2(0, face), turnSeconds, In::World).Delay(hopSeconds);
    Turn(true);
}

void Playmate::Wake(PointerEvent& event) {
    bed_->sleeper = nullptr;
    bed_ = nullptr;
    object().NeedBelow<Animator>().SetInt("mouthEnumInt", awake);
    auto& toy = Need<Sandbox::Toy>();
    toy.enabled(true);
    toy.OnPointerDown(event);
    Turn(false);
}

void Playmate::Act(int action) { object().NeedBelow<Animator>().SetInt("aniBodyNum", action); }

void Playmate::Sit(bool sits) {
    auto& animator = object().NeedBelow<Animator>();
    animator.SetBool("isSitting", sits);
    MoveTo(animator.object(), Vec2(0, sits ? -lap : 0), turnSeconds);
}

void Playmate::Turn(bool lies) {
    // Around the face, which so stays under the finger that wakes it. What can be touched turns along.
    SceneObject& body = object().NeedBelow<Animator>().object();
    const float delay = lies ? hopSeconds : 0;
    KillTweens(body);
    MoveTo(body, lies ? Vec2(face, face) : Vec2(0, 0), turnSeconds).Delay(delay);
    RotateTo(body, lies ? 90 : 0, turnSeconds).Delay(delay);
    auto& box = Need<BoxCollider>();
    const Vec2 middle = box.offset(), size = box.size();
    box.offset(lies ? Vec2(face - middle.y, face) : Vec2(0, face - middle.x));
    box.size({size.y, size.x});
}

}  // namespace game::Characters
