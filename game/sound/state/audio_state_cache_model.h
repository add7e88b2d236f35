// Changes a container's volume, pitch, filters and mute, each on its way from where it stands.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/sound/state/game_save_cache_model.h"
#include "game/sound/state/sound_tween.h"

namespace game::PVLibraryTarnSound {

// The changes of one container. Only what was set last can be reset, and a second mute is none.
class AudioTweenData {
 public:
    AudioTweenData(ContainerTreeElementPtr element, GameSaveCacheModel& gameSaveCache)
        : element_(std::move(element)), cache_(&gameSaveCache) {}

    void SetVolumeState(const SubEventDataArg& arg);
    void ResetVolumeState(const SubEventDataArg& arg);
    void SetPitchState(const SubEventDataArg& arg);
    void ResetPitchState(const SubEventDataArg& arg);
    void SetLpfState(const SubEventDataArg& arg);
    void ResetLpfState(const SubEventDataArg& arg);
    void SetHpfState(const SubEventDataArg& arg);
    void ResetHpfState(const SubEventDataArg& arg);
    void MuteState(const SubEventDataArg& arg);
    void UnMuteState(const SubEventDataArg& arg);
    void OnUpdate();

 private:
    using Write = std::function<void(float value)>;

    // Goes from there to the value that is to be set, unless that was the last thing it was told.
    static void Set(SoundTween& tween, const char* name, float from, float least, float most,
                    const SubEventDataArg& arg, const Write& write);
    // Goes back, if something was set.
    static void Reset(SoundTween& tween, const char* setName, const char* name, float from, float to,
                      const SubEventDataArg& arg, const Write& write);

    ContainerTreeElementPtr element_;
    GameSaveCacheModel* cache_;
    SoundTween pitch_, volume_, lpf_, hpf_, mute_;
};

class AudioStateCacheModel {
 public:
    using State = void (AudioTweenData::*)(const SubEventDataArg& arg);

    explicit AudioStateCacheModel(GameSaveCacheModel& gameSaveCache) : cache_(gameSaveCache) {}

    void AddSetVolumeState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg) {
        Add(element, arg, &AudioTweenData::SetVolumeState);
    }
    void AddSetPitchState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg) {
        Add(element, arg, &AudioTweenData::SetPitchState);
    }
    void AddSetLpfState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg) {
        Add(element, arg, &AudioTweenData::SetLpfState);
    }
    void AddSetHpfState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg) {
        Add(element, arg, &AudioTweenData::SetHpfState);
    }
    void AddMuteState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg) {
        Add(element, arg, &AudioTweenData::MuteState);
    }

    // Resets concern only a container that something was done to.
    void AddResetState(const ContainerTreeElementPtr& element, const SubEventDataArg& arg, State state);
    void AddResetAllState(const SubEventDataArg& arg, State state);

    void OnUpdate();
    void Clear() { tweens_.clear(); }

 private:
    AudioTweenData* Find(const ContainerTreeElementPtr& element);
    void Add(const ContainerTreeElementPtr& element, const SubEventDataArg& arg, State state);

    GameSaveCacheModel& cache_;
    // By the container's name, in the order in which they came. A tween may start another meanwhile.
    std::vector<std::pair<std::string, std::unique_ptr<AudioTweenData>>> tweens_;
};

}  // namespace game::PVLibraryTarnSound
