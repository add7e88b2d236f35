// How loud, high and muffled each container is at the moment, and whether music and all other sounds are
// switched off, which later runs remember.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

#include "game/sound/bank/tree_elements.h"

namespace game::PVLibraryTarnSound {

// A value that can go back to the one before.
template <class T>
struct UndoBasicData {
    T mSrcValue{}, mVaryValue{};

    void Init(T value) { SetAllValue(value); }
    void SetVaryValue(T value) { mVaryValue = value; }
    void SetSrcValue(T value) { mSrcValue = value; }
    void SetAllValue(T value) { mSrcValue = mVaryValue = value; }
    void SetVaryToSrc() { mSrcValue = mVaryValue; }
    void ResetValue() { mVaryValue = mSrcValue; }
};

struct TemporaryGameData {
    UndoBasicData<float> volume, pitch;
    // How much a mute leaves of it: 1 is all.
    float UnMutePercent = 1;
};

// Percents, as in AudioPassFilter: the "high" one belongs to the low-pass filter.
struct PassFilterData {
    UndoBasicData<float> CutOffHighPercent, CutOffLowPercent;
};

class GameSaveCacheModel {
 public:
    // Of the container alone, with what chance adds: silent when its kind is switched off.
    float GetVolume(const ContainerTreeElement* element, float additionVolume);
    // An addition of 0.5 is one of 6 dB, but never above 1; one of -1 is silence.
    static float GetVolume(float containerVolume, float additionVolume);
    float GetContainerVolume(const ContainerTreeElement& element, bool origin);
    void SetContainerVolume(const ContainerTreeElement& element, float volume);

    float GetPitch(const ContainerTreeElement* element, float additionPitch);
    float GetContainerPitch(const ContainerTreeElement& element, bool origin);
    void SetPitch(const ContainerTreeElement& element, float pitch);

    float GetUnMutePercent(const ContainerTreeElement* element);
    void SetUnMutePercent(const ContainerTreeElement& element, float percent);

    // Those of the container and all above it together.
    static float GetDelay(const ContainerTreeElement& element, float delayOffset);

    // Percents; 0 takes nothing away.
    float GetElementLpf(const ContainerTreeElement& element, bool origin);
    float GetElementHpf(const ContainerTreeElement& element, bool origin);
    void SetElementLpf(const ContainerTreeElement& element, float percent);
    void SetElementHpf(const ContainerTreeElement& element, float percent);
    void ResetLowPassFilter(const ContainerTreeElement& element);
    void ResetHighPassFilter(const ContainerTreeElement& element);
    // The strongest of the container and those above it.
    float GetLowPassFilter(const ContainerTreeElement& element);
    float GetHighPassFilter(const ContainerTreeElement& element);

    void MuteBGM() { KeepFlag(prefsName_BGM, false); }
    void UnMuteBGM() { KeepFlag(prefsName_BGM, true); }
    void MuteOther() { KeepFlag(prefsName_Other, false); }
    void UnMuteOther() { KeepFlag(prefsName_Other, true); }
    static bool IsMute(ContainerType type);
    static bool IsBGMMute();
    static bool IsOtherMute();

    // Everything is as the bank has it, and nothing is switched off.
    void ClearCache();

 private:
    static constexpr std::string_view prefsName_BGM = "PVSOUNDDISKCACHE_BGM",
                                      prefsName_Other = "PVSOUNDDISKCACHE_OTHER";

    static bool IsEffectiveElement(const ContainerTreeElement* element);
    static void KeepFlag(std::string_view name, bool isOn);
    // What is known of the container; and whether that has only begun now.
    std::pair<TemporaryGameData&, bool> DataOf(const ContainerTreeElement& element);
    PassFilterData& FilterOf(const ContainerTreeElement& element);

    std::unordered_map<int, TemporaryGameData> _soundCacheDic;
    std::unordered_map<std::string, PassFilterData> _passFilterDic;
};

}  // namespace game::PVLibraryTarnSound
