#include "engine/motion/tween.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/run_guarded.h"
#include "engine/motion/fadable.h"
#include "engine/motion/tween_state.h"
#include "engine/motion/ways.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

void Kill(TweenState& tween) {
    if (tween.over || tween.isPart) return;
    tween.Leave();
    tween.Drop();
    tween.TellEnded();
}

// Callbacks may start new ones meanwhile: those live.
template <class Condition>
void KillIf(Condition condition) {
    const size_t count = TweenState::all().size();
    for (size_t i = 0; i < count; i++)
        if (TweenState* tween = TweenState::all()[i]; tween && condition(*tween)) Kill(*tween);
}

template <class Condition>
bool IsAnyPlaying(Condition condition) {
    return std::ranges::any_of(TweenState::all(), [&](const TweenState* tween) {
        return tween && !tween->paused && condition(*tween);
    });
}

auto HasId(std::string_view id) {
    return [=](const TweenState& tween) { return !id.empty() && tween.id == id; };
}

// Does it belong to the object in any way?
auto Concerns(const Object* object) {
    auto isOn = [=](const Ref<Object>& thing) {
        if (thing == object) return true;
        const auto* component = dynamic_cast<const Component*>(thing.get());
        return component && &component->object() == object;
    };
    return [=](const TweenState& tween) {
        return object && (tween.idObject == object->id() || isOn(tween.target.to) || isOn(tween.owner.to));
    };
}

void Step(TweenState& tween) {
    if (tween.orphaned()) {
        tween.Leave();
        tween.Drop();
        return;
    }
    if (tween.paused) return;
    tween.time += Clock::Delta();
    const double played = tween.time - tween.delay;
    if (played < -timeSlack || !tween.Play(played, false)) return;

    // It is over before it tells so: whoever asks then, or kills all, does not meet it any more.
    tween.Leave();
    tween.Drop();
    if (tween.onComplete) RunGuarded(tween.subject(), "a tween's callback", tween.onComplete);
    tween.TellEnded();
}

}  // namespace

void StepTweens() {
    // What is started by a callback has its first turn in the next frame.
    const size_t count = TweenState::all().size();
    for (size_t i = 0; i < count; i++) {
        TweenState* tween = TweenState::all()[i];
        if (!tween) continue;
        try {
            Step(*tween);
        } catch (...) {
            LogCaught(tween->subject(), "a tween");
            Kill(*tween);
        }
    }
    std::erase(TweenState::all(), nullptr);
}

void ResetTweens() {
    for (TweenState* tween : TweenState::all())
        if (tween) tween->Drop();
    TweenState::all().clear();
}

void KillTweens(std::string_view id) { KillIf(HasId(id)); }

void KillTweens(Ref<Object> object) { KillIf(Concerns(object.get())); }

void KillAllTweens() {
    KillIf([](const TweenState&) { return true; });
}

bool IsTweening(std::string_view id) { return IsAnyPlaying(HasId(id)); }

bool IsTweening(Ref<Object> object) { return IsAnyPlaying(Concerns(object.get())); }

// --- The handle

Tween::Tween(TweenState& state) : state_(state) {}

bool Tween::done() const { return !state_; }

bool Tween::playing() const { return state_ && !state_->paused; }

float Tween::duration() const { return state_ ? static_cast<float>(state_->delay + state_->playTime()) : 0; }

void Tween::Pause() {
    if (state_ && !state_->isPart) state_->paused = true;
}

void Tween::Resume() {
    if (state_) state_->paused = false;
}

void Tween::Restart() {
    if (!state_ || state_->isPart) return;
    // It is the newest now, and has the last word on what others change too.
    state_->Leave();
    TweenState::all().push_back(state_.get());
    state_->Rewind();
    state_->Reset();
    state_->time = 0;
    state_->paused = false;
}

void Tween::Kill() {
    if (state_) engine::Kill(*state_);
}

Tween& Tween::Ease(engine::Ease ease) {
    if (state_) state_->ease = ease;
    return *this;
}

Tween& Tween::Ease(Ref<Curve> curve) {
    if (state_) state_->curve = curve;
    return *this;
}

Tween& Tween::Delay(float seconds) {
    if (state_) state_->delay = seconds;
    return *this;
}

Tween& Tween::Loop(int times, LoopKind kind) {
    if (state_) state_->loops = times, state_->loopKind = kind;
    return *this;
}

Tween& Tween::Id(std::string id) {
    if (state_) state_->id = std::move(id);
    return *this;
}

Tween& Tween::Id(Ref<Object> id) {
    if (state_) state_->idObject = id->id();
    return *this;
}

Tween& Tween::Owner(Ref<Object> owner) {
    if (state_) state_->owner = {owner, true};
    return *this;
}

Tween& Tween::OnStart(std::function<void()> call) {
    if (state_) state_->onStart = std::move(call);
    return *this;
}

Tween& Tween::OnStep(std::function<void()> call) {
    if (state_) state_->onStep = std::move(call);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
    if (state_) state_->onComplete = std::move(call);
    return *this;
}

Tween& Tween::OnEnded(std::function<void()> call) {
    if (state_) state_->onEnded = std::move(call);
    return *this;
}

// --- Changes

namespace {

// Changes one thing: `Access` reads and writes it, and `Way` tells its value from the start value and the
// part of the way that is done.
template <class Access, class Way>
class Change final : public TweenState {
 public:
    Change(Access access, Way way) : access_(std::move(access)), way_(std::move(way)) {}

    void Rewind() override {
        if (knowsStart() && !orphaned()) access_.Write(start_);
    }

 private:
    void ReadStart() override { start_ = access_.Read(); }

    void PlayLoop(double seconds, bool back) override {
        const float passed = length > 0 ? static_cast<float>(seconds / length) : 1;
        const float time = back ? 1 - passed : passed;
        const Curve* drawn = curve.get();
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
    change->target = {target, target != nullptr};
    return TweenState::Start(change);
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
    return StartChange(dynamic_cast<Object&>(*thing), seconds, Alpha{*thing}, To(alpha));
}

template <Animatable V>
Tween AnimateValue(Object* target, std::function<V()> get, std::function<void(V)> set, V to, float seconds) {
    return StartChange(target, seconds, Property<V>{std::move(get), std::move(set)}, To(to));
}

template Tween AnimateValue(Object*, std::function<float()>, std::function<void(float)>, float, float);
template Tween AnimateValue(Object*, std::function<int()>, std::function<void(int)>, int, float);
template Tween AnimateValue(Object*, std::function<Vec2()>, std::function<void(Vec2)>, Vec2, float);
template Tween AnimateValue(Object*, std::function<Vec3()>, std::function<void(Vec3)>, Vec3, float);
template Tween AnimateValue(Object*, std::function<Vec4()>, std::function<void(Vec4)>, Vec4, float);
template Tween AnimateValue(Object*, std::function<Color()>, std::function<void(Color)>, Color, float);

}  // namespace engine
