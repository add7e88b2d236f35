#include "game/sound/state/game_save_cache_model.h"

#include <algorithm>
#include <cmath>

#include "engine/storage/preferences.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

bool GameSaveCacheModel::IsEffectiveElement(const ContainerTreeElement* element) {
    if (element && element->referenceContainer()) return true;
    SoundLog::LogError("没有传入有效的ContainerTreeElement", LogTag::SystemLog);
    return false;
}

std::pair<TemporaryGameData&, bool> GameSaveCacheModel::DataOf(const ContainerTreeElement& element) {
    const auto [entry, isNew] = _soundCacheDic.try_emplace(element.id);
    TemporaryGameData& data = entry->second;
    if (isNew) {
        const Ref<ContainerBase> container = element.referenceContainer();
        data.volume.Init(container ? container->GetVolumeNew() : 1);
        data.pitch.Init(container ? container->GetPitchNew() : 1);
    }
    return {data, isNew};
}

// --- Volume and pitch

float GameSaveCacheModel::GetVolume(const ContainerTreeElement* element, float additionVolume) {
    if (!IsEffectiveElement(element)) return 1;
    if (IsMute(element->containerType)) return 0;
    const TemporaryGameData& data = DataOf(*element).first;
    return GetVolume(data.volume.mVaryValue, additionVolume) * data.UnMutePercent;
}

float GameSaveCacheModel::GetVolume(float containerVolume, float additionVolume) {
    if (additionVolume == 0) return containerVolume;
    const float addition = std::clamp(additionVolume, -1.f, 1.f);
    const float loss = RuntimeUtils::VolumeToDB(1 - std::abs(addition));
    const float step = RuntimeUtils::RoundValueSaveDigits(addition > 0 ? -loss : loss, 1);
    return std::clamp(RuntimeUtils::DBToVolume(RuntimeUtils::VolumeToDB(containerVolume) + step), 0.f, 1.f);
}

float GameSaveCacheModel::GetContainerVolume(const ContainerTreeElement& element, bool origin) {
    const UndoBasicData<float>& volume = DataOf(element).first.volume;
    return origin ? volume.mSrcValue : volume.mVaryValue;
}

void GameSaveCacheModel::SetContainerVolume(const ContainerTreeElement& element, float volume) {
    DataOf(element).first.volume.SetVaryValue(std::clamp(volume, 0.f, 1.f));
}

constexpr float highestPitch = 3;

float GameSaveCacheModel::GetPitch(const ContainerTreeElement* element, float additionPitch) {
    if (!IsEffectiveElement(element)) return 1;
    const auto [data, isNew] = DataOf(*element);
    const float pitch = data.pitch.mVaryValue + additionPitch;
    return isNew ? pitch : std::clamp(pitch, 0.f, highestPitch);
}

float GameSaveCacheModel::GetContainerPitch(const ContainerTreeElement& element, bool origin) {
    const UndoBasicData<float>& pitch = DataOf(element).first.pitch;
    return origin ? pitch.mSrcValue : pitch.mVaryValue;
}

void GameSaveCacheModel::SetPitch(const ContainerTreeElement& element, float pitch) {
    DataOf(element).first.pitch.SetVaryValue(std::clamp(pitch, 0.f, highestPitch));
}

float GameSaveCacheModel::GetUnMutePercent(const ContainerTreeElement* element) {
    return IsEffectiveElement(element) ? DataOf(*element).first.UnMutePercent : 1;
}

void GameSaveCacheModel::SetUnMutePercent(const ContainerTreeElement& element, float percent) {
    DataOf(element).first.UnMutePercent = percent;
}

float GameSaveCacheModel::GetDelay(const ContainerTreeElement& element, float delayOffset) {
    float delay = delayOffset;
    for (const ContainerTreeElement* at = &element; at && at->containerType != ContainerType::Root;
         at = at->container()) {
        const Ref<ContainerBase> container = at->referenceContainer();
        delay = std::max(delay, 0.f) + (container ? container->mSoundSourceConfig.mDelay : 0);
    }
    return delay;
}

// --- Filters

PassFilterData& GameSaveCacheModel::FilterOf(const ContainerTreeElement& element) {
    const auto [entry, isNew] = _passFilterDic.try_emplace(element.name);
    const Ref<ContainerBase> container = isNew ? element.referenceContainer() : nullptr;
    if (container) {
        const AudioPassFilter& filter = container->mSoundSourceConfig.mAudioPassFilter;
        entry->second.CutOffHighPercent.Init(filter.useLowPassFilter ? filter.cutOffHighPercent : 0);
        entry->second.CutOffLowPercent.Init(filter.useHighPassFilter ? filter.cutOffLowPercent : 0);
    }
    return entry->second;
}

float GameSaveCacheModel::GetElementLpf(const ContainerTreeElement& element, bool origin) {
    const UndoBasicData<float>& percent = FilterOf(element).CutOffHighPercent;
    return origin ? percent.mSrcValue : percent.mVaryValue;
}

float GameSaveCacheModel::GetElementHpf(const ContainerTreeElement& element, bool origin) {
    const UndoBasicData<float>& percent = FilterOf(element).CutOffLowPercent;
    return origin ? percent.mSrcValue : percent.mVaryValue;
}

void GameSaveCacheModel::SetElementLpf(const ContainerTreeElement& element, float percent) {
    FilterOf(element).CutOffHighPercent.SetVaryValue(std::clamp(percent, 0.f, 100.f));
}

void GameSaveCacheModel::SetElementHpf(const ContainerTreeElement& element, float percent) {
    FilterOf(element).CutOffLowPercent.SetVaryValue(std::clamp(percent, 0.f, 100.f));
}

void GameSaveCacheModel::ResetLowPassFilter(const ContainerTreeElement& element) {
    FilterOf(element).CutOffHighPercent.ResetValue();
}

void GameSaveCacheModel::ResetHighPassFilter(const ContainerTreeElement& element) {
    FilterOf(element).CutOffLowPercent.ResetValue();
}

float GameSaveCacheModel::GetLowPassFilter(const ContainerTreeElement& element) {
    float strongest = 0;
    for (const ContainerTreeElement* at = &element; at; at = at->container())
        strongest = std::max(strongest, GetElementLpf(*at, false));
    return strongest;
}

float GameSaveCacheModel::GetHighPassFilter(const ContainerTreeElement& element) {
    float strongest = 0;
    for (const ContainerTreeElement* at = &element; at; at = at->container())
        strongest = std::max(strongest, GetElementHpf(*at, false));
    return strongest;
}

// --- What later runs remember

void GameSaveCacheModel::KeepFlag(std::string_view name, bool isOn) { Preferences::Set(name, isOn ? 1 : 0); }

bool GameSaveCacheModel::IsMute(ContainerType type) {
    const bool isOther = type == ContainerType::SoundSFX || type == ContainerType::SoundVoice;
    return isOther ? IsOtherMute() : type == ContainerType::BGM && IsBGMMute();
}

bool GameSaveCacheModel::IsBGMMute() { return Preferences::Int(prefsName_BGM, 1) == 0; }

bool GameSaveCacheModel::IsOtherMute() { return Preferences::Int(prefsName_Other, 1) == 0; }

void GameSaveCacheModel::ClearCache() {
    _soundCacheDic.clear();
    _passFilterDic.clear();
    UnMuteOther();
    UnMuteBGM();
}

}  // namespace game::PVLibraryTarnSound
