#include "engine/motion/tween.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/run_guarded.h"
#include "engine/motion/tween_state.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

// All that play or are paused, in the order of their start. Those that are over leave a gap until the next
// step. Never destroyed, so that what still plays at the end of the program is no leak.
std::vector<TweenState*>& tweens() {
    static auto& tweens = *new std::vector<TweenState*>;
    return tweens;
}

void Kill(TweenState& tween) {
    if (tween.over || tween.isPart) return;
    tween.Leave();
    tween.Drop();
    tween.TellEnded();
}

// Callbacks may start new ones meanwhile: those live.
template <class Condition>
void KillIf(Condition condition) {
    const size_t count = tweens().size();
    for (size_t i = 0; i < count; i++)
        if (TweenState* tween = tweens()[i]; tween && condition(*tween)) Kill(*tween);
}

template <class Condition>
bool IsAnyPlaying(Condition condition) {
    return std::ranges::any_of(
        tweens(), [&](const TweenState* tween) { return tween && !tween->paused && condition(*tween); });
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
    const size_t count = tweens().size();
    for (size_t i = 0; i < count; i++) {
        TweenState* tween = tweens()[i];
        if (!tween) continue;
        try {
            Step(*tween);
        } catch (...) {
            LogCaught(tween->subject(), "a tween");
            Kill(*tween);
        }
    }
    std::erase(tweens(), nullptr);
}

void ResetTweens() {
    for (TweenState* tween : tweens())
        if (tween) tween->Drop();
    tweens().clear();
}

void KillTweens(std::string_view id) { KillIf(HasId(id)); }

void KillTweens(Ref<Object> object) { KillIf(Concerns(object.get())); }

void KillAllTweens() {
    KillIf([](const TweenState&) { return true; });
}

bool IsTweening(std::string_view id) { return IsAnyPlaying(HasId(id)); }

bool IsTweening(Ref<Object> object) { return IsAnyPlaying(Concerns(object.get())); }

Tween TweenState::Start(TweenState* tween) {
    tweens().push_back(tween);
    return Tween(*tween);
}

void TweenState::Leave() { *std::ranges::find(tweens(), this) = nullptr; }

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
    tweens().push_back(state_.get());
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

}  // namespace engine
