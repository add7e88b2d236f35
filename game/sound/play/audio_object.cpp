#include "game/sound/play/audio_object.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <fmt/core.h>

#include "engine/audio/listener.h"
#include "engine/audio/mixer.h"
#include "game/sound/bank/loaders.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

// --- Start and end

bool AudioObject::Play(const ContainerTreeElementPtr& element, const SoundPlace& place,
                       const SubEventDataArg& arg, std::function<void()> onOver) {
    element_ = element;
    container_ = dynamic_cast<PVSoundConfig*>(element->referenceContainer().get());
    if (!container_ || !TakeTimes()) return false;
    place_ = place;
    onOver_ = std::move(onOver);
    track_ = std::make_shared<Track>();
    if (auto* clips = dynamic_cast<ICanGetClipInfo*>(container_.get())) track_->clip(clips->GetClip().get());
    ease_ = arg.ease;
    fade_ = arg.timeLength;
    delay_ = std::max(GameSaveCacheModel::GetDelay(*element, 0), 0.f);
    passes_ = 0;
    isLast_ = isFrozen_ = false;
    resumePercent_ = playPercent_ = 1;
    pauseTween_ = stopTween_ = {};
    CollectAdditions();

    // A new track plays at that pitch.
    pitch_ = 1;
    RefreshPitch();
    BeginPass(Mixer::Now() + delay_, times_.startTime);
    RefreshFilters();
    RefreshVolume();
    track_->Start(start_, from_);
    Plan();
    return true;
}

// Which part of the clip sounds. False, with a log line, when nothing is known of it.
bool AudioObject::TakeTimes() {
    if (auto* silence = dynamic_cast<SoundEmptyContainer*>(container_.get())) {
        times_ = {.endTime = silence->GetClipLength()};
        return true;
    }
    ReferenceAudioClipItemInfo* item = RuntimeUtils::GetAudioClipItemInfo(*element_);
    if (!item || item->GetAudioClipInfo().ClipLength <= 0) {
        SoundLog::LogError("没有获取到该容器的AudioClipInfo", LogTag::SystemLog);
        return false;
    }
    times_ = item->GetAudioClipInfo();
    if (!times_.overrideWavLoopPoints) {
        times_.loopStart = times_.startTime;
        times_.loopEnd = times_.endTime;
    }
    return true;
}

void AudioObject::CollectAdditions() {
    additions_.clear();
    for (ContainerTreeElement* at = element_.get(); at; at = at->container()) {
        const Ref<ContainerBase> container = at->referenceContainer();
        if (!container) return;
        const SoundSourceConfig& config = container->mSoundSourceConfig;
        additions_.push_back({std::static_pointer_cast<ContainerTreeElement>(at->shared_from_this()),
                              config.GetVolumeAdd(), config.GetPitchAdd()});
    }
}

void AudioObject::StopSound() {
    isLast_ = true;
    Release();
}

void AudioObject::Release(double fade) {
    if (!track_) return;
    track_->Stop(fade);
    track_ = nullptr;
    const Ref<PVSoundConfig> container = std::exchange(container_, nullptr);
    additions_.clear();
    pauseTween_.Clear();
    stopTween_.Clear();
    auto* const music = dynamic_cast<BGMContainer*>(container.get());
    if (music && Loaders::unloadClip) Loaders::unloadClip(music->GetClip().get());
    if (const auto onOver = std::exchange(onOver_, nullptr)) onOver();
}

// --- Passes

void AudioObject::BeginPass(double start, double from) {
    start_ = start;
    from_ = from;
    to_ = container_->IsLoop() ? times_.loopEnd : times_.endTime;
    const double length = to_ - from_ + times_.endBlankLength;
    end_ = start_ + RuntimeUtils::GetNewClipLengthByPitch(length, pitch_);
}

bool AudioObject::WillRepeat() const {
    int32_t passes = passes_;
    const double length = times_.loopEnd - times_.loopStart + times_.endBlankLength;
    return container_->GetIsLoop(passes) && !isLast_ && length > 0;
}

void AudioObject::Plan() {
    if (WillRepeat()) {
        track_->Then(end_ + delay_, times_.loopStart);
        if (delay_ <= 0 && times_.endBlankLength <= 0) return;
    } else {
        track_->CancelThen();
    }
    track_->End(end_ - times_.endBlankLength);
}

bool AudioObject::FollowPasses() {
    const double now = Mixer::Now();
    int finished = 0;
    while (now >= end_) {
        if (!WillRepeat()) return false;
        // The delay stands before every pass.
        if (now < end_ + delay_) break;
        container_->GetIsLoop(passes_);
        fade_ = 0;
        BeginPass(end_ + delay_, times_.loopStart);
        finished++;
    }
    // What went by while a page loaded was not planned: the clip has run on beyond the loop.
    if (finished > 1) track_->Start(start_, from_);
    if (finished > 0) Plan();
    return true;
}

void AudioObject::BreakLoop() {
    isLast_ = true;
    if (track_ && !isFrozen_) Plan();
}

void AudioObject::OnUpdate() {
    if (!track_) return;
    // Music boxes and rain are not cut off when one leaves the room.
    if (place_.isGone()) return Release(0.2);
    if (!isFrozen_ && !FollowPasses()) return Release();
    RefreshFilters();
    RefreshPitch();
    stopTween_.OnUpdate();
    pauseTween_.OnUpdate();
    if (track_) RefreshVolume();
}

// --- What it sounds like now

void AudioObject::RefreshFilters() {
    const float low = cache_.GetLowPassFilter(*element_), high = cache_.GetHighPassFilter(*element_);
    track_->lowPass(low > 0 ? RuntimeUtils::PercentToCutOffHighFrequency(low) : 0);
    track_->highPass(high > 0 ? RuntimeUtils::PercentToCutOffLowFrequency(high) : 0);
}

void AudioObject::RefreshPitch() {
    float pitch = 1;
    for (const ContainerAndAddition& each : additions_)
        pitch *= cache_.GetPitch(each.TargetElement.get(), each.pitch);
    if (pitch == pitch_) return;
    const float before = std::exchange(pitch_, pitch);
    track_->pitch(pitch);
    const double now = Now();
    if (now >= end_) return;
    if (now < start_) {
        BeginPass(start_, from_);
    } else if (pitch > 0) {
        // Silence has no place in a clip.
        const bool isSilence = element_->containerType == ContainerType::SoundEmpty;
        const double left = isSilence ? (end_ - now) * std::max(before, 0.f)
                                      : to_ - track_->position() + times_.endBlankLength;
        end_ = now + std::max(left, 0.0) / pitch;
    }
    if (!isFrozen_) Plan();
}

void AudioObject::RefreshVolume() {
    float volume =
        std::min(resumePercent_, playPercent_) * Fade(std::max(Mixer::Now() - start_, 0.0)) * FallOff();
    for (const ContainerAndAddition& each : additions_)
        volume *= cache_.GetVolume(each.TargetElement.get(), each.volume);
    track_->volume(volume);
}

float AudioObject::Fade(double time) const {
    const double in = times_.fadeInTime, out = times_.fadeOutTime;
    const double audible = end_ - start_ - times_.endBlankLength;
    const double fadeIn = std::min(std::max<double>(in, fade_), audible);
    const double fadeOut = std::min(std::max<double>(out, fade_), audible - fadeIn);
    if (time < fadeIn) {
        // A loop that begins within its own fade-in goes on with it there.
        const double offset = times_.overrideWavLoopPoints && times_.loopStart <= times_.startTime + in
                                  ? from_ - times_.startTime
                                  : 0;
        return RuntimeUtils::EvaluateIn(ease_, time, fade_) *
               RuntimeUtils::EvaluateIn(times_.fadeInEase, time + offset, in);
    }
    if (time < audible - fadeOut) return 1;
    if (time >= audible) return 0;
    return fadeOut > 0 ? RuntimeUtils::EvaluateIn(times_.fadeOutEase, audible - time, out) : 1;
}

float AudioObject::FallOff() const {
    if (!place_.isGiven()) return 1;
    const SceneObject* object = place_.object();
    if (!object || !object->activeInScene()) return 0;
    return Listener::Hears(Vec2(object->worldPosition()), container_->GetMinDistance(),
                           container_->GetMaxDistance());
}

float AudioObject::GetAudioPlayLengthRemain() const {
    if (!track_) return 0;
    return static_cast<float>(Now() - start_ + delay_ - container_->mSoundSourceConfig.mDelay);
}

// --- Pause, resume, stop

double AudioObject::Now() const { return isFrozen_ ? frozenAt_ : Mixer::Now(); }

void AudioObject::Pause(const SubEventDataArg& arg, int id) {
    const std::string name = fmt::format("Pause:{}", id);
    if (!track_ || pauseTween_.Name == name) return;
    SubEventDataArg way = arg;
    way.FadeStartValue = resumePercent_;
    pauseTween_.PlayAudioState([this](float value) { resumePercent_ = value; }, [this] { Freeze(); }, way,
                               name);
}

void AudioObject::Freeze() {
    resumePercent_ = 0;
    isFrozen_ = true;
    stopTween_.PauseTween();
    frozenAt_ = Mixer::Now();
    frozenPlace_ = track_->position();
    track_->Stop();
}

void AudioObject::Resume(const SubEventDataArg& arg, int id) {
    if (!track_ || pauseTween_.Name != fmt::format("Pause:{}", id)) return;
    if (isFrozen_) Unfreeze();
    SubEventDataArg way = arg;
    way.FadeStartValue = resumePercent_;
    way.FadeEndValue = 1;
    pauseTween_.PlayAudioState([this](float value) { resumePercent_ = value; },
                               [this] { resumePercent_ = 1; }, way, "Resume");
}

void AudioObject::Unfreeze() {
    isFrozen_ = false;
    stopTween_.ResumeTween();
    const double now = Mixer::Now();
    const bool hadBegun = frozenAt_ >= start_, wasOver = frozenAt_ >= end_;
    start_ += now - frozenAt_;
    end_ += now - frozenAt_;
    if (!wasOver) track_->Start(hadBegun ? now : start_, hadBegun ? frozenPlace_ : from_);
    Plan();
}

void AudioObject::FadeStop(const SubEventDataArg& arg, int id) {
    const std::string name = fmt::format("StopAudio:{}", id);
    const bool isSooner = arg.timeLength <= 0 || stopTween_.RemainTime() > arg.timeLength;
    if (!track_ || (stopTween_.Name == name && !isSooner)) return;
    SubEventDataArg way = arg;
    way.FadeStartValue = 1;
    const auto fade = [this](float value) {
        playPercent_ = value;
        if (value <= 0.01f) stopTween_.OnComplete(false);
    };
    stopTween_.PlayAudioState(
        fade, [this] { StopSound(); }, way, name);
}

// --- The pool

AudioObjectPoolModel::AudioObjectPtr AudioObjectPoolModel::Spawn() {
    AudioObjectPtr voice;
    if (inactive_.empty()) {
        voice = std::make_shared<AudioObject>(cache_);
    } else {
        voice = std::move(inactive_.back());
        inactive_.pop_back();
    }
    active_.push_back(voice);
    return voice;
}

void AudioObjectPoolModel::UnSpawn(const AudioObjectPtr& voice) {
    if (std::erase(active_, voice)) inactive_.push_back(voice);
}

void AudioObjectPoolModel::Clear() {
    inactive_.clear();
    active_.clear();
}

}  // namespace game::PVLibraryTarnSound
