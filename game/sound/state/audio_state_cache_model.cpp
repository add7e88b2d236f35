#include "game/sound/state/audio_state_cache_model.h"

#include <algorithm>

namespace game::PVLibraryTarnSound {

void AudioTweenData::Set(SoundTween& tween, const char* name, float from, float least, float most,
                         const SubEventDataArg& arg, const Write& write) {
    if (tween.Name == name && arg.setData == tween.GetEndValue()) return;
    SubEventDataArg way = arg;
    way.FadeStartValue = from;
    way.FadeEndValue = std::clamp(arg.setData, least, most);
    tween.PlayAudioState(
        write, [write, to = arg.setData] { write(to); }, way, name);
}

void AudioTweenData::Reset(SoundTween& tween, const char* setName, const char* name, float from, float to,
                           const SubEventDataArg& arg, const Write& write) {
    if (tween.Name != setName) return;
    SubEventDataArg way = arg;
    way.FadeStartValue = from;
    way.FadeEndValue = to;
    tween.PlayAudioState(
        write, [write, to] { write(to); }, way, name);
}

void AudioTweenData::SetVolumeState(const SubEventDataArg& arg) {
    Set(volume_, "SetVolume", cache_->GetContainerVolume(*element_, false), 0, 1, arg,
        [this](float value) { cache_->SetContainerVolume(*element_, value); });
}

void AudioTweenData::ResetVolumeState(const SubEventDataArg& arg) {
    Reset(volume_, "SetVolume", "ResetVolume", cache_->GetContainerVolume(*element_, false),
          cache_->GetContainerVolume(*element_, true), arg,
          [this](float value) { cache_->SetContainerVolume(*element_, value); });
}

void AudioTweenData::SetPitchState(const SubEventDataArg& arg) {
    Set(pitch_, "SetPitch", cache_->GetContainerPitch(*element_, false), 0, 3, arg,
        [this](float value) { cache_->SetPitch(*element_, value); });
}

void AudioTweenData::ResetPitchState(const SubEventDataArg& arg) {
    Reset(pitch_, "SetPitch", "ResetPitch", cache_->GetContainerPitch(*element_, false),
          cache_->GetContainerPitch(*element_, true), arg,
          [this](float value) { cache_->SetPitch(*element_, value); });
}

void AudioTweenData::SetLpfState(const SubEventDataArg& arg) {
    Set(lpf_, "SetLpf", cache_->GetElementLpf(*element_, false), 0, 100, arg,
        [this](float value) { cache_->SetElementLpf(*element_, value); });
}

void AudioTweenData::ResetLpfState(const SubEventDataArg& arg) {
    Reset(lpf_, "SetLpf", "ResetLpf", cache_->GetElementLpf(*element_, false),
          cache_->GetElementLpf(*element_, true), arg,
          [this](float value) { cache_->SetElementLpf(*element_, value); });
}

void AudioTweenData::SetHpfState(const SubEventDataArg& arg) {
    Set(hpf_, "SetHpf", cache_->GetElementHpf(*element_, false), 0, 100, arg,
        [this](float value) { cache_->SetElementHpf(*element_, value); });
}

void AudioTweenData::ResetHpfState(const SubEventDataArg& arg) {
    Reset(hpf_, "SetHpf", "ResetHpf", cache_->GetElementHpf(*element_, false),
          cache_->GetElementHpf(*element_, true), arg,
          [this](float value) { cache_->SetElementHpf(*element_, value); });
}

void AudioTweenData::MuteState(const SubEventDataArg& arg) {
    if (mute_.Name == "Mute") return;
    SubEventDataArg way = arg;
    way.FadeStartValue = cache_->GetUnMutePercent(element_.get());
    const auto write = [this](float value) { cache_->SetUnMutePercent(*element_, value); };
    mute_.PlayAudioState(
        write, [write] { write(0); }, way, "Mute");
}

void AudioTweenData::UnMuteState(const SubEventDataArg& arg) {
    Reset(mute_, "Mute", "UnMute", cache_->GetUnMutePercent(element_.get()), 1, arg,
          [this](float value) { cache_->SetUnMutePercent(*element_, value); });
}

void AudioTweenData::OnUpdate() {
    for (SoundTween* tween : {&pitch_, &volume_, &lpf_, &hpf_, &mute_}) tween->OnUpdate();
}

AudioTweenData* AudioStateCacheModel::Find(const ContainerTreeElementPtr& element) {
    const auto found = std::ranges::find(tweens_, element->name,
                                         &std::pair<std::string, std::unique_ptr<AudioTweenData>>::first);
    return found == tweens_.end() ? nullptr : found->second.get();
}

void AudioStateCacheModel::Add(const ContainerTreeElementPtr& element, const SubEventDataArg& arg,
                               State state) {
    if (!element || !element->referenceContainer()) return;
    AudioTweenData* data = Find(element);
    if (!data) {
        tweens_.emplace_back(element->name, std::make_unique<AudioTweenData>(element, cache_));
        data = tweens_.back().second.get();
    }
    (data->*state)(arg);
}

void AudioStateCacheModel::AddResetState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg,
                                         State state) {
    AudioTweenData* const data = element ? Find(element) : nullptr;
    if (data) (data->*state)(arg);
}

void AudioStateCacheModel::AddResetAllState(const SubEventDataArg& arg, State state) {
    for (const auto& [name, data] : tweens_) (data.get()->*state)(arg);
}

void AudioStateCacheModel::OnUpdate() {
    for (const auto& [name, data] : tweens_) data->OnUpdate();
}

}  // namespace game::PVLibraryTarnSound
