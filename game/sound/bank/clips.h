// Which clips a container plays, and which part of them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/sound_clip.h"
#include "engine/scene/fields.h"
#include "game/bridge/pv_language.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

// The ways in which a fade goes. The names are those of old; RuntimeUtils::EvaluateIn has the curves.
enum class CurveEase {
    Logarithmic1,
    Sine,
    Logarithmic2,
    Linear,
    SCurve,
    Exponential1,
    ReciprocalSine,
    Exponential2
};
ENUM_NAMES(CurveEase, Logarithmic1, Sine, Logarithmic2, Linear, SCurve, Exponential1, ReciprocalSine,
           Exponential2)

// The part of a clip that sounds, in seconds. An end at 0 means that of the clip.
struct AudioClipInfo {
    double startTime = 0, endTime = 0;
    float fadeInTime = 0, fadeOutTime = 0;
    double loopStart = 0, loopEnd = 0;
    // Do the two above bound what is repeated? Else all that sounds does.
    bool overrideWavLoopPoints = false;
    // The silence that still belongs to it.
    float endBlankLength = 0;
    CurveEase fadeInEase = CurveEase::Linear, fadeOutEase = CurveEase::Linear;
    double ClipLength = 0;

    FIELDS(startTime, endTime, fadeInTime, fadeOutTime, loopStart, loopEnd, overrideWavLoopPoints,
           endBlankLength, fadeInEase, fadeOutEase)
};

struct ReferenceAudioClipItemInfo {
    std::string nameStr = "null";
    AudioClipInfo audioClipInfo;
    std::string audioClipFullPath, audioClipGuid;

    FIELDS(nameStr, audioClipInfo, audioClipFullPath, audioClipGuid)

    void Clear() { *this = {}; }
    // Null when there is none.
    Ref<SoundClip> GetReferenceClip() const;
    double GetAudioClipLength() const;
    // With all ends filled in.
    AudioClipInfo& GetAudioClipInfo(bool forceRefresh = false);
    void SetAudioClipInfo(const AudioClipInfo& info) { audioClipInfo = info; }
    double GetActualLength() { return GetAudioClipInfo().ClipLength; }
};

// Several clips, of which one is in use.
struct ReferenceAudioClipBox {
    std::vector<ReferenceAudioClipItemInfo> clipInfoList;
    int32_t useIndex = 0;

    FIELDS(clipInfoList, useIndex)

    void Init() { *this = {}; }
    std::vector<std::string> GetAllReferenceAudioClipNameList() const;
    bool CanGetAudioData(int index) const;
    Ref<SoundClip> GetAudioClip() const { return GetAudioClipByIndex(useIndex); }
    Ref<SoundClip> GetAudioClipByIndex(int index) const;
    // -1 stands for the one in use; null when there is none.
    ReferenceAudioClipItemInfo* GetAudioClipItemInfo(int index = -1);
    void AddEmpty() { clipInfoList.emplace_back(); }
    void AddAudioClip();
    std::string GetAudioClipName(int index) const;
    std::string GetAudioClipName() const { return GetAudioClipName(useIndex); }
    double GetAudioClipLength() const;
    // One outside the list becomes 0.
    void SetUseIndex(int index) { useIndex = CanGetAudioData(index) ? index : 0; }
    void RemoveByIndex(int index);
    bool HasSetAudioClip() const { return GetAudioClipLength() > 0; }
    bool HasThisAudioClip(std::string_view name) const;
    bool RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid) const;
};

struct ReferenceMultiAudioClipInfo {
    PVLanguage language = PVLanguage::English;
    ReferenceAudioClipBox infoBox;

    FIELDS(language, infoBox)
};

// The clips of each language. Who has none of their own hears the English one.
struct ReferenceMultiAudioClipBox {
    std::vector<ReferenceMultiAudioClipInfo> clipInfoList;

    FIELDS(clipInfoList)

    void Init(PVLanguage language) { clipInfoList = {{language, {}}}; }
    // Null when the language has none; ForWriting then makes one.
    ReferenceAudioClipBox* GetReferenceAudioClipBoxByLanguage(PVLanguage language);
    ReferenceAudioClipBox& ForWriting(PVLanguage language);

    Ref<SoundClip> GetClip(PVLanguage language);
    void SetUseIndex(PVLanguage language, int index);
    void RemoveByIndex(PVLanguage language, int index);
    void AddAudioClip(PVLanguage language) { ForWriting(language).AddEmpty(); }
    bool RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid) const;
};

}  // namespace game::PVLibraryTarnSound
