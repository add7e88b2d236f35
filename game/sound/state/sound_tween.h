// A value on its way, by the mixer's clock: all fades of the sounds.
#pragma once

#include <functional>
#include <string>

#include "game/sound/bank/sound_event.h"

namespace game::PVLibraryTarnSound {

class SoundTween {
 public:
    using Update = std::function<void(float value)>;
    using Complete = std::function<void()>;

    // Says what it does, also after its end.
    std::string Name;

    SoundTween() = default;
    SoundTween(float start, float end, float duration, CurveEase ease) {
        SetData(start, end, duration, ease);
    }

    void SetData(float start, float end, float duration, CurveEase ease);
    // Without a way to go it is complete at once, and nothing is updated.
    void Start(Update updateCall, Complete completeCall);
    // Called each frame. While the game's time stands still, so does the value.
    void OnUpdate();
    void OnComplete(bool killCompleteCall);
    void Clear();
    void PauseTween();
    void ResumeTween() { isPaused_ = false; }

    float GetEndValue() const { return end_; }
    // Seconds left, as of the last update.
    float RemainTime() const { return static_cast<float>(remaining_); }
    static bool IsTargetName(const SoundTween* tween, std::string_view name) {
        return tween && tween->Name == name;
    }

    // Clears the tween and starts it anew, with what an action says of its fade.
    void PlayAudioState(Update updateCall, Complete completeCall, const SubEventDataArg& arg,
                        std::string tweenName);

 private:
    float start_ = 0, end_ = 0, duration_ = 0;
    CurveEase ease_ = CurveEase::Linear;
    double startedAt_ = 0, heldSince_ = 0, held_ = 0, time_ = 0, remaining_ = 0;
    bool isRunning_ = false, isPaused_ = false;
    Update update_;
    Complete complete_;
};

}  // namespace game::PVLibraryTarnSound
