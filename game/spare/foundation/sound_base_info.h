// How one sound is played, as the table of sounds tells it.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/fields.h"

namespace game {

struct SoundBaseInfo {
    std::string Key, Category, Name, PlayMode;
    // In seconds, like all times here.
    float Duration = 0, Delay = 0;
    bool IsLoop = false;
    // Sounds that don't play beside it, and those that it ends.
    std::string MutexSoundID, MutexAndStopSoundID;
    float Volume = 0;
    int32_t FadeInCurveId = 0, FadeOutCurveId = 0;
    float FadeInTime = 0, FadeOutTime = 0;
    float PitchMin = 0, PitchMax = 0;

    FIELDS(Key, Category, Name, PlayMode, Duration, Delay, IsLoop, MutexSoundID, MutexAndStopSoundID, Volume,
           FadeInCurveId, FadeOutCurveId, FadeInTime, FadeOutTime, PitchMin, PitchMax)
};

}  // namespace game
