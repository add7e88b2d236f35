// How a container sounds: delay, volume, pitch and what chance adds to them, filters, limits, distance and
// loops.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "engine/scene/fields.h"
#include "game/sound/bank/audio_mixer.h"
#include "game/sound/bank/container_type.h"

namespace game::PVLibraryTarnSound {

// What chance adds to a value.
struct AdditionBasicData {
    // The ends of the addition, and the range that the sum stays in.
    float addMin = 0, addMax = 0, mMinValue = 0, mMaxValue = 999;
    bool isRandom = false;

    FIELDS(addMin, addMax, mMinValue, mMaxValue, isRandom)

    // Drawn anew each time.
    float GetAddition() const;
    float GetAdditionWithSrc(float src) const;
    float GetMinMaxOffset() const { return mMaxValue - mMinValue; }
    AdditionBasicData Clone() const { return *this; }
};

enum class DiscardType { DiscardOldest, DiscardNewest };
ENUM_NAMES(DiscardType, DiscardOldest, DiscardNewest)

// How many sounds of a container may play at once, and which one goes when there are too many.
struct AudioLimitBox {
    // Do the limits of the containers above it not count here?
    bool ignoreParent = false;
    bool limitSound = false;
    int32_t limitCount = 1;
    DiscardType discardType = DiscardType::DiscardOldest;

    FIELDS(ignoreParent, limitSound, limitCount, discardType)
};

struct AudioMixerGroupBox {
    bool isNoParentMixer = false, overrideParent = false;
    std::string selfReferenceMixerName, audioGroupName;

    FIELDS(isNoParentMixer, overrideParent, selfReferenceMixerName, audioGroupName)

    // "Master" when none is named; null when the mixer has none of that name.
    Ref<AudioMixerGroup> AudioGroup();

 private:
    std::string fullPath_;
    Ref<AudioMixerGroup> group_;
};

// The cut-offs are percents; the "high" one belongs to the low-pass filter, which takes high tones away.
struct AudioPassFilter {
    bool useHighPassFilter = false;
    float cutOffLowPercent = 0;
    bool useLowPassFilter = false;
    float cutOffHighPercent = 0;

    FIELDS(useHighPassFilter, cutOffLowPercent, useLowPassFilter, cutOffHighPercent)
};

struct SoundSourceConfig {
    static constexpr float MAXDELAY = 60, MINVOLUME = 0, MAXVOLUME = 1, MINPITCH = -3, MAXPITCH = 3,
                           DEFAULT_VOLUME = 1, DEFAULT_PITCH = 1, DEFAULT_MIN_VOLUME = 0,
                           DEFAULT_MAX_VOLUME = 0, DEFAULT_MIN_PITCH = 0, DEFAULT_MAX_PITCH = 0;

    float mDelay = 0, mVolume = DEFAULT_VOLUME, mPitch = DEFAULT_PITCH;
    AdditionBasicData volumeAdd{DEFAULT_MIN_VOLUME, DEFAULT_MAX_VOLUME, MINVOLUME, MAXVOLUME};
    AdditionBasicData pitchAdd{DEFAULT_MIN_PITCH, DEFAULT_MAX_PITCH, MINPITCH, MAXPITCH};
    AudioMixerGroupBox mAudioMixerGroupBox;
    AudioLimitBox mAudioLimitBox;
    AudioPassFilter mAudioPassFilter;

    FIELDS(mDelay, mVolume, mPitch, volumeAdd, pitchAdd, mAudioMixerGroupBox, mAudioLimitBox,
           mAudioPassFilter)

    // Music and voices don't sound over themselves.
    void Init(ContainerType type);

    float GetBasicVolume() const { return mVolume; }
    void SetBasicVolume(float volume) { mVolume = std::clamp(volume, MINVOLUME, MAXVOLUME); }
    float GetBasicPitch() const { return mPitch; }
    void SetBasicPitch(float pitch) { mPitch = std::clamp(pitch, MINPITCH, MAXPITCH); }
    float GetVolumeWithAddition() const { return volumeAdd.GetAdditionWithSrc(mVolume); }
    float GetPitchWithAddition() const { return pitchAdd.GetAdditionWithSrc(mPitch); }
    float GetVolumeAdd() const { return volumeAdd.GetAddition(); }
    float GetPitchAdd() const { return pitchAdd.GetAddition(); }
    bool IsRandomVolume() const { return volumeAdd.isRandom; }
    bool IsRandomPitch() const { return pitchAdd.isRandom; }
};

// How a sound that has its place in the world gets softer with distance.
struct SoundSourceConfig3D {
    static constexpr float MINDISTANCE = 0.1f, MINOFFSET = 1, DEFAULTMIN = 1, DEFAULTMAX = 500,
                           DEFAULTSPERAD = 180;

    float mMinDistance = DEFAULTMIN, mMaxDistance = DEFAULTMAX;
    bool mIsSound3D = false;
    float mSpread = DEFAULTSPERAD;
    int32_t mCustomRolloff = 0;

    FIELDS(mMinDistance, mMaxDistance, mIsSound3D, mSpread, mCustomRolloff)

    void SetMinDistance(float distance) { mMinDistance = std::max(distance, MINDISTANCE); }
    void SetMaxDistance(float distance);
    void Copy(const SoundSourceConfig3D& other) { *this = other; }
};

enum class LoopsType { Inifinite, NoOfLoops };
ENUM_NAMES(LoopsType, Inifinite, NoOfLoops)

struct LoopModeBox {
    bool mIsLoop = false;
    LoopsType mLoopsType = LoopsType::Inifinite;
    int32_t mLoopsCount = 0;

    FIELDS(mIsLoop, mLoopsType, mLoopsCount)

    // Does another pass follow? The caller keeps the count of passes, from 0.
    bool GetIsLoop(int32_t& count) const;
    void Copy(const LoopModeBox& other) { *this = other; }
};

}  // namespace game::PVLibraryTarnSound
