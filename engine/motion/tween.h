// Changes that take time: moving, turning, growing, fading.
//
//     MoveTo(ball, {1, 2}, 0.3f).Ease(Ease::OutBack).OnComplete([this] { Land(); });
//     Animate(lamp, &Lamp::brightness, 0.5f, 1).Id("dusk");
//     co_await FadeTo(veil, 1, 0.35f);
//
// A tween starts by itself. It reads the start value when its turn first comes, ends exactly on the value
// given, and goes without a word when what it changes is destroyed; that it is inactive does not matter. Time
// is game time.
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/motion/ease.h"

namespace engine {

class Curve;
class Fadable;
class SceneObject;
class TweenState;

// For Loop: plays until it is killed.
inline constexpr int Endless = -1;

// What comes after the end of a loop: the start again, or the way back.
enum LoopKind { FromStart, BackAndForth };

// Remembers a tween or sequence. Asking or changing one that is over, or none, is harmless.
class Tween {
 public:
    Tween() = default;

    // Is it over, however it ended? In its own callback on completion it already is.
    bool done() const;
    // Is it neither over nor paused?
    bool playing() const;
    // Seconds from start to end, with its delay and all its loops.
    float duration() const;

    // What is paused waits until it is resumed, restarted or killed.
    void Pause();
    void Resume();
    // Puts everything back to where it was when it first played, and plays from there.
    void Restart();
    // Ends it where it is, without completing it.
    void Kill();

    // --- Options, to be set before its first turn

    // The speed along the way. Without this call, it is the default ease.
    Tween& Ease(engine::Ease ease);
    // The same, drawn as a curve. A null or empty curve changes nothing.
    Tween& Ease(Ref<Curve> curve);
    // Waits before it starts.
    Tween& Delay(float seconds);
    Tween& Loop(int times, LoopKind kind = FromStart);
    // Gives it a name, for KillTweens and IsTweening: a text or an object. Several tweens can share one.
    Tween& Id(std::string id);
    Tween& Id(Ref<Object> id);
    // The tween is killed when its owner is destroyed.
    Tween& Owner(Ref<Object> owner);

    // Called when it starts, before the start value is read.
    Tween& OnStart(std::function<void()> call);
    // Called after each step.
    Tween& OnStep(std::function<void()> call);
    // Called when it has come to its end, and never when it was killed.
    Tween& OnComplete(std::function<void()> call);
    // Called once when it is over, completed or killed.
    Tween& OnEnded(std::function<void()> call);

 private:
    friend class Sequence;
    friend class TweenState;

    explicit Tween(TweenState& state);

    Ref<TweenState> state_;
};

// Kill all tweens that have the name. They stop where they are, and are not completed.
void KillTweens(std::string_view id);
// Kills those that change the object or one of its components, and those that have it as owner or name.
void KillTweens(Ref<Object> object);
// Kills every tween. One that is started later plays, even if a callback of a killed tween starts it.
void KillAllTweens();

// Is any of them playing?
bool IsTweening(std::string_view id);
bool IsTweening(Ref<Object> object);

// --- Moving, turning and growing

// Where to: with two numbers z stays as it is, with three it changes too.
struct Place {
    Vec3 position;
    bool hasZ;

    Place(float x, float y) : position(x, y, 0), hasZ(false) {}
    Place(float x, float y, float z) : position(x, y, z), hasZ(true) {}
    Place(Vec2 xy) : position(xy, 0), hasZ(false) {}
    Place(Vec3 xyz) : position(xyz), hasZ(true) {}
};

// Whose coordinates are meant: those of the object's parent, or of the world.
enum class In { Local, World };

Tween MoveTo(Ref<SceneObject> object, Place to, float seconds, In space = In::Local);
Tween MoveXTo(Ref<SceneObject> object, float x, float seconds, In space = In::Local);
Tween MoveYTo(Ref<SceneObject> object, float y, float seconds, In space = In::Local);
// Adds its way to whatever else moves the object meanwhile.
Tween MoveBy(Ref<SceneObject> object, Place by, float seconds, In space = In::Local);
// Along a smooth line from where it is through all points, each stretch in the same time.
Tween MoveAlong(Ref<SceneObject> object, std::vector<Vec2> points, float seconds);
// In one or more hops of that height.
Tween JumpTo(Ref<SceneObject> object, Place to, float height, int hops, float seconds, In space = In::Local);

// Turns the shorter way round.
Tween RotateTo(Ref<SceneObject> object, float degrees, float seconds, In space = In::Local);
// Turns as far as told, also several times round.
Tween RotateBy(Ref<SceneObject> object, float degrees, float seconds);

Tween ScaleTo(Ref<SceneObject> object, Vec2 scale, float seconds);

// Swings out by that much and back to the start, from side to side and less each time. How often depends on
// the vibrations in a second; a short one is a single hop. Elasticity 0 keeps it from swinging to the other
// side.
Tween PunchPosition(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations = 10,
                    float elasticity = 1);
Tween PunchScale(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations = 10,
                 float elasticity = 1);
Tween PunchRotation(Ref<SceneObject> object, float by, float seconds, float vibrations = 10,
                    float elasticity = 1);
// The same, but irregular: randomness 0 is none, 90 is much.
Tween ShakePosition(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations = 10,
                    float randomness = 90);
Tween ShakeScale(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations = 10,
                 float randomness = 90);

// --- Anything else

Tween FadeTo(Ref<Fadable> thing, float alpha, float seconds);

template <class T>
concept Animatable = std::same_as<T, float> || std::same_as<T, int> || std::same_as<T, Vec2> ||
    std::same_as<T, Vec3> || std::same_as<T, Vec4> || std::same_as<T, Color>;

// Used by those below.
template <Animatable V>
Tween AnimateValue(Object* target, std::function<V()> get, std::function<void(V)> set, V to, float seconds);

// A value that one function reads and another one writes. It belongs to nobody, unless it is given an owner.
template <std::invocable Get, class Set, class V = std::decay_t<std::invoke_result_t<Get>>>
Tween Animate(Get get, Set set, std::type_identity_t<V> to, float seconds) {
    return AnimateValue<V>(nullptr, std::move(get), std::move(set), to, seconds);
}

// A public field.
template <class T, Animatable V>
Tween Animate(Ref<std::type_identity_t<T>> target, V T::*field, std::type_identity_t<V> to, float seconds) {
    T* object = &*target;
    return AnimateValue<V>(
        dynamic_cast<Object*>(object), [=] { return object->*field; },
        [=](V value) { object->*field = value; }, to, seconds);
}

// A property, which is named twice, to read and to write: Animate(view, &View::zoom, &View::zoom, 2, 0.5f).
template <class T, class R, class A, class V = std::decay_t<R>>
Tween Animate(Ref<std::type_identity_t<T>> target, R (T::*get)() const, void (T::*set)(A),
              std::type_identity_t<V> to, float seconds) {
    T* object = &*target;
    return AnimateValue<V>(
        dynamic_cast<Object*>(object), [=] { return (object->*get)(); },
        [=](V value) { (object->*set)(value); }, to, seconds);
}

// --- Called by the frame

void StepTweens();
// Forgets all tweens, without any callback.
void ResetTweens();

}  // namespace engine
