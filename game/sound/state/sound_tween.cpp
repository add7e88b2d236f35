#include "game/sound/state/sound_tween.h"

#include <utility>

#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "game/sound/bank/runtime_utils.h"

namespace game::PVLibraryTarnSound {

void SoundTween::SetData(float start, float end, float duration, CurveEase ease) {
    Clear();
    start_ = start;
    end_ = end;
    duration_ = duration;
    ease_ = ease;
}

void SoundTween::Start(Update updateCall, Complete completeCall) {
    if (start_ == end_ || duration_ == 0) {
        if (completeCall) completeCall();
        return;
    }
    isRunning_ = true;
    startedAt_ = Mixer::Now();
    update_ = std::move(updateCall);
    complete_ = std::move(completeCall);
}

void SoundTween::OnUpdate() {
    if (!isRunning_ || isPaused_) return;
    const double now = Mixer::Now();
    if (Clock::Scale() == 0) {
        if (heldSince_ == 0) heldSince_ = now;
        return;
    }
    if (heldSince_ > 0) held_ += now - std::exchange(heldSince_, 0);
    // The update may end the tween, or start it anew.
    const Update update = update_;
    if (update) update(start_ + RuntimeUtils::EvaluateIn(ease_, time_, duration_) * (end_ - start_));
    if (!isRunning_) return;
    if (time_ >= duration_) return OnComplete(false);
    time_ = now - startedAt_ - held_;
    remaining_ = duration_ - time_;
}

void SoundTween::OnComplete(bool killCompleteCall) {
    const Complete complete = std::move(complete_);
    Clear();
    if (complete && !killCompleteCall) complete();
}

void SoundTween::Clear() {
    update_ = nullptr;
    complete_ = nullptr;
    startedAt_ = heldSince_ = held_ = time_ = remaining_ = 0;
    isRunning_ = isPaused_ = false;
}

void SoundTween::PauseTween() {
    isPaused_ = true;
    heldSince_ = Mixer::Now();
}

void SoundTween::PlayAudioState(Update updateCall, Complete completeCall, const SubEventDataArg& arg,
                                std::string tweenName) {
    SetData(arg.FadeStartValue, arg.FadeEndValue, arg.timeLength, arg.ease);
    Name = std::move(tweenName);
    Start(std::move(updateCall), std::move(completeCall));
}

}  // namespace game::PVLibraryTarnSound
