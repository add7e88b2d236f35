/*
 * Builds the tweens that move, turn, scale, fade, punch and shake things, or change a value
 * through a getter and a setter. Each pairs an access, which reads and writes one thing, with a
 * way, which works out a value from the start value and the part that is done. StartChange joins
 * the two in a Change and hands it to TweenState::Start. Values are worked out from the stored
 * start, not from the last frame, so rounding errors don't add up. Shift and Shake carry state of
 * their own between calls.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/random.h"
#include "engine/motion/fadable.h"
#include "engine/motion/tween_state.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

// Changes one thing: `Access` reads and writes it, and `Way` tells its value from the start value and the
// part of the way that is done.
template <class Access, class Way>
class Change final : public TweenState {
 public:
    Change(Access access, Way way) : access_(std::move(access)), way_(std::move(way)) {}

    void Rewind() override {
        // Without a start value there is nothing to put back. Accesses such as Position hold a
        // plain reference, which must not be used once the object is gone.
        if (knowsStart() && !orphaned()) access_.Write(start_);
    }

 private:
    void ReadStart() override { start_ = access_.Read(); }

    void PlayLoop(double seconds, bool back) override {
        // A change without length counts as done at once, which also avoids dividing by zero.
        const float passed = length > 0 ? static_cast<float>(seconds / length) : 1;
        // On the way back time runs down: 0.5 of 2 seconds gives 0.75 instead of 0.25. Easing
        // comes after this, so the way back mirrors the way there.
        const float time = back ? 1 - passed : passed;
        const Curve* drawn = curve.get();
        // A curve that has keys goes before the ease; an empty one is ignored.
        access_.Write(way_(start_, drawn && !drawn->keys.empty() ? Eased(*drawn, time) : Eased(ease, time)));
    }

    Access access_;
    Way way_;
    decltype(std::declval<Access&>().Read()) start_{};
};

template <class Access, class Way>
Tween StartChange(Ref<Object> target, float seconds, Access access, Way way) {
    auto* change = new Change<Access, Way>(std::move(access), std::move(way));
    change->length = seconds;
    // Notes separately whether there was a target, as AnimateValue takes a plain pointer that may
    // be null.
    change->target = {target, target != nullptr};
    return TweenState::Start(change);
}

// --- Ways

// Between two values, and exactly on the second one at the end.
template <class T>
T Mix(const T& from, const T& to, float part) {
    // Adding the rounded difference could miss `to` by a little, hence the separate end. A part
    // above 1 isn't clamped and goes past it.
    return part == 1 ? to : from + (to - from) * part;
}

int Mix(int from, int to, float part) {
    // The difference is taken as a double, since that of two far apart ints could overflow. It is
    // rounded to the nearest whole: from 0 to 5, half of the way gives 3.
    return from + static_cast<int>(std::lround((static_cast<double>(to) - from) * part));
}

template <class T>
auto To(T to) {
    return [to](const T& start, float part) { return Mix(start, to, part); };
}

auto Hops(Vec3 to, float height, int hops) {
    return [=](Vec3 start, float part) {
        // Runs from 0 to 1 within each hop, and 4 * t * (1 - t) is 1 in its middle. With a height
        // of 10 and two hops, a part of 0.25 is 10 up, and 0.5 is back on the line. At the end it
        // is 0, so the last hop lands.
        const float inHop = part * hops - std::floor(part * hops);
        return Mix(start, to, part) + Vec3(0, height * 4 * inHop * (1 - inHop), 0);
    };
}

// A Catmull-Rom spline, which bends at its ends as it does beside them.
auto Through(std::vector<Vec2> points) {
    return [points = std::move(points)](Vec3 start, float part) {
        const int last = static_cast<int>(points.size());
        // Point 0 is where the object started, and the given points follow as 1 to `last`.
        auto point = [&](int i) { return i == 0 ? Vec2(start) : points[static_cast<size_t>(i - 1)]; };
        auto beyond = [&](int end, int inwards) {
            const Vec2 a = point(end), b = point(end + inwards);
            // Makes up the neighbour that an end lacks. Three points carry the bend on: 0, 1, 4
            // gives 3 * (0 - 1) + 4 = 1 before the 0. With only one given point there is no bend
            // to carry on, and the line goes straight.
            return last == 1 ? 2.0f * a - b : 3.0f * (a - b) + point(end + 2 * inwards);
        };
        if (last == 0) return start;
        if (part == 1) return Vec3(point(last), start.z);

        // Each stretch takes the same time, however long it is. With four points a part of 0.6
        // becomes 2.4: stretch 2, and 0.4 of the way through it. The clamp keeps the index valid
        // at parts outside 0 to 1, where t then leaves that range instead.
        const int i = std::clamp(static_cast<int>(part * last), 0, last - 1);
        const float t = part * last - i;
        const Vec2 a = i > 0 ? point(i - 1) : beyond(0, 1);
        const Vec2 b = point(i), c = point(i + 1);
        const Vec2 d = i + 1 < last ? point(i + 2) : beyond(last, -1);
        const Vec2 bend = 2.0f * a - 5.0f * b + 4.0f * c - d, twist = 3.0f * (b - c) + d - a;
        // At t = 0 this is b and at t = 1 it is c, so the path goes through the points. The z of
        // the start stays.
        return Vec3(b + 0.5f * t * (c - a + t * (bend + t * twist)), start.z);
    };
}

// Swings out to one side and back to the middle, then to the other side.
struct Swings {
    int count;

    Swings(float seconds, float vibrations)
        : count(std::max(1, static_cast<int>(vibrations * seconds) - 1)) {}

    // Which swing it is then.
    int Index(float part) const { return std::min(static_cast<int>(part * count), count - 1); }
    // How far it is out, from -1 to 1.
    float Out(float part) const {
        const int index = Index(part);
        // Half a sine wave for each swing, so it is 0 wherever one swing meets the next. With
        // three swings, a part of 0.5 is the middle of swing 1, an odd one: -1.
        const float out = std::sin((part * count - index) * std::numbers::pi_v<float>);
        return index % 2 == 0 ? out : -out;
    }
};

template <class T>
auto Punch(T by, float seconds, float vibrations, float elasticity) {
    return [=, swings = Swings(seconds, vibrations)](const T& start, float part) {
        if (part == 1) return start;
        const float out = swings.Out(part);
        // The strength falls in steps, once a swing: with four swings 1, 0.75, 0.5 and 0.25.
        const float left = 1 - static_cast<float>(swings.Index(part)) / swings.count;
        // Elasticity weakens or strengthens only the swings against `by`; at 0 there are none to
        // that side.
        return start + by * (out * left * (out < 0 ? elasticity : 1));
    };
}

template <class T>
auto Shake(T by, float seconds, float vibrations, float randomness) {
    return [=, swings = Swings(seconds, vibrations), last = -1, strayed = by](const T& start,
                                                                              float part) mutable {
        if (part == 1) return start;
        // Strays anew once a swing, at the moment when it passes the middle, so the change makes
        // no jump. Starting `last` at -1 makes the first swing draw too.
        if (const int index = swings.Index(part); index != last) {
            last = index;
            for (int i = 0; i < T::length(); i++)
                strayed[i] = by[i] * std::cos(Random::Float(0, randomness) * std::numbers::pi_v<float> / 180);
        }
        return start + strayed * (swings.Out(part) * (1 - part));
    };
}

// --- What can be changed

struct Position {
    SceneObject& object;
    In space;
    bool x, y, z;

    Position(SceneObject& moved, In itsSpace, bool hasZ)
        : object(moved), space(itsSpace), x(true), y(true), z(hasZ) {}

    Vec3 Read() const { return space == In::World ? object.worldPosition() : object.localPosition(); }
    void Write(Vec3 to) const {
        if (z) return space == In::World ? object.worldPosition(to) : object.localPosition(to);
        Vec2 xy = to;
        // An axis that isn't moved is read again at each write, so something else may move it
        // meanwhile, such as a MoveYTo beside a MoveXTo.
        if (!x) xy.x = Read().x;
        if (!y) xy.y = Read().y;
        space == In::World ? object.worldPosition(xy) : object.localPosition(xy);
    }
};

// The part of a position that a tween has added to it.
struct Shift {
    Position position;
    Vec3 added{0, 0, 0};

    Vec3 Read() const { return added; }
    void Write(Vec3 to) {
        // Moves by the difference to what was added before: from 3 to 5 it moves by 2. What others
        // do to the position in between is kept.
        position.Write(position.Read() + to - added);
        added = to;
    }
};

struct Scale {
    SceneObject& object;

    Vec2 Read() const { return object.localScale(); }
    void Write(Vec2 to) const { object.localScale(to); }
};

struct Rotation {
    SceneObject& object;
    In space = In::Local;

    float Read() const { return space == In::World ? object.worldRotation() : object.localRotation(); }
    void Write(float to) const { space == In::World ? object.worldRotation(to) : object.localRotation(to); }
};

struct Alpha {
    Fadable& thing;

    float Read() const { return thing.alpha(); }
    void Write(float to) const { thing.alpha(to); }
};

template <class V>
struct Property {
    std::function<V()> get;
    std::function<void(V)> set;

    V Read() const { return get(); }
    void Write(V to) const { set(to); }
};

// Swings have their own rhythm, without an ease.
template <class Access, class Way>
Tween StartSwing(SceneObject& object, float seconds, Access access, Way way) {
    return StartChange(object, seconds, access, way).Ease(Ease::Linear);
}

}  // namespace

Tween MoveTo(Ref<SceneObject> object, Place to, float seconds, In space) {
    return StartChange(*object, seconds, Position(*object, space, to.hasZ), To(to.position));
}

Tween MoveXTo(Ref<SceneObject> object, float x, float seconds, In space) {
    Position position(*object, space, false);
    // Y is then never written, and the zero in the target has no effect.
    position.y = false;
    return StartChange(*object, seconds, position, To(Vec3(x, 0, 0)));
}

Tween MoveYTo(Ref<SceneObject> object, float y, float seconds, In space) {
    Position position(*object, space, false);
    position.x = false;
    return StartChange(*object, seconds, position, To(Vec3(0, y, 0)));
}

Tween MoveBy(Ref<SceneObject> object, Place by, float seconds, In space) {
    return StartChange(*object, seconds, Shift{Position(*object, space, by.hasZ)}, To(by.position));
}

Tween MoveAlong(Ref<SceneObject> object, std::vector<Vec2> points, float seconds) {
    return StartChange(*object, seconds, Position(*object, In::Local, false), Through(std::move(points)));
}

Tween JumpTo(Ref<SceneObject> object, Place to, float height, int hops, float seconds, In space) {
    return StartChange(*object, seconds, Position(*object, space, to.hasZ), Hops(to.position, height, hops));
}

Tween RotateTo(Ref<SceneObject> object, float degrees, float seconds, In space) {
    return StartChange(*object, seconds, Rotation{*object, space}, [=](float start, float part) {
        // Ends on `degrees` itself, as the start plus a wrapped difference may be whole turns away
        // from it.
        return part == 1 ? degrees : start + WrapAngle(degrees - start) * part;
    });
}

Tween RotateBy(Ref<SceneObject> object, float degrees, float seconds) {
    return StartChange(*object, seconds, Rotation{*object},
                       [=](float start, float part) { return start + degrees * part; });
}

Tween ScaleTo(Ref<SceneObject> object, Vec2 scale, float seconds) {
    return StartChange(*object, seconds, Scale{*object}, To(scale));
}

Tween PunchPosition(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations, float elasticity) {
    // Positions are read with their z, so the way needs three parts; the z is not written.
    return StartSwing(*object, seconds, Position(*object, In::Local, false),
                      Punch(Vec3(by, 0), seconds, vibrations, elasticity));
}

Tween PunchScale(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations, float elasticity) {
    return StartSwing(*object, seconds, Scale{*object}, Punch(by, seconds, vibrations, elasticity));
}

Tween PunchRotation(Ref<SceneObject> object, float by, float seconds, float vibrations, float elasticity) {
    return StartSwing(*object, seconds, Rotation{*object}, Punch(by, seconds, vibrations, elasticity));
}

Tween ShakePosition(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations, float randomness) {
    return StartSwing(*object, seconds, Position(*object, In::Local, false),
                      Shake(Vec3(by, 0), seconds, vibrations, randomness));
}

Tween ShakeScale(Ref<SceneObject> object, Vec2 by, float seconds, float vibrations, float randomness) {
    return StartSwing(*object, seconds, Scale{*object}, Shake(by, seconds, vibrations, randomness));
}

Tween FadeTo(Ref<Fadable> thing, float alpha, float seconds) {
    // The target has to be an Object, which a Fadable need not be by its type. The cast is to a
    // reference, so it throws std::bad_cast when the thing isn't one.
    return StartChange(dynamic_cast<Object&>(*thing), seconds, Alpha{*thing}, To(alpha));
}

template <Animatable V>
Tween AnimateValue(Object* target, std::function<V()> get, std::function<void(V)> set, V to, float seconds) {
    return StartChange(target, seconds, Property<V>{std::move(get), std::move(set)}, To(to));
}

// The template's body is seen only here, so another type needs its own line, or programs that use
// it won't link.
template Tween AnimateValue(Object*, std::function<float()>, std::function<void(float)>, float, float);
template Tween AnimateValue(Object*, std::function<int()>, std::function<void(int)>, int, float);
template Tween AnimateValue(Object*, std::function<Vec2()>, std::function<void(Vec2)>, Vec2, float);
template Tween AnimateValue(Object*, std::function<Vec3()>, std::function<void(Vec3)>, Vec3, float);
template Tween AnimateValue(Object*, std::function<Vec4()>, std::function<void(Vec4)>, Vec4, float);
template Tween AnimateValue(Object*, std::function<Color()>, std::function<void(Color)>, Color, float);

}  // namespace engine
