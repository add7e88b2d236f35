// One container that sounds: a clip on its way through its passes, fades and silences.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/audio/track.h"
#include "engine/scene/scene_object.h"
#include "game/sound/state/game_save_cache_model.h"
#include "game/sound/state/sound_tween.h"

namespace game::PVLibraryTarnSound {

// Where something sounds: at an object, whose end is its own, or everywhere.
class SoundPlace {
 public:
    SoundPlace() = default;
    explicit SoundPlace(const SceneObject* object)
        : object_(const_cast<SceneObject*>(object)), isGiven_(object != nullptr) {}

    bool isGiven() const { return isGiven_; }
    // Is the object destroyed?
    bool isGone() const { return isGiven_ && !object_; }
    SceneObject* object() const { return object_.get(); }

 private:
    Ref<SceneObject> object_;
    bool isGiven_ = false;
};

class AudioObject {
 public:
    explicit AudioObject(GameSaveCacheModel& gameSaveCache) : cache_(gameSaveCache) {}

    // Begins to play the container. False when it has nothing to play. `onOver` is called once, when it is
    // over.
    bool Play(const ContainerTreeElementPtr& element, const SoundPlace& place, const SubEventDataArg& arg,
              std::function<void()> onOver);
    // Called each frame, while the mixer is held.
    void OnUpdate();

    // An action that was told before is passed over; `id` tells plays apart.
    void Pause(const SubEventDataArg& arg, int id);
    void Resume(const SubEventDataArg& arg, int id);
    void FadeStop(const SubEventDataArg& arg, int id);
    void StopSound();
    // Lets the present pass be the last.
    void BreakLoop();

    // What sounds; each start makes a new one. Null while it is idle.
    const std::shared_ptr<Track>& GetAudioSource() const { return track_; }
    // Seconds that it has played.
    float GetAudioPlayLengthRemain() const;

 private:
    // A container above the sound, and what chance adds to it for this start.
    struct ContainerAndAddition {
        ContainerTreeElementPtr TargetElement;
        float volume, pitch;
    };

    bool TakeTimes();
    void CollectAdditions();
    void BeginPass(double start, double from);
    // Says how it goes on after the present pass.
    void Plan();
    bool WillRepeat() const;
    // False when it is over.
    bool FollowPasses();
    // Its own clock stands still while it is frozen.
    double Now() const;
    void Freeze();
    void Unfreeze();
    void Release(double fade = Track::quickly);

    void RefreshFilters();
    void RefreshPitch();
    void RefreshVolume();
    // What the fades of the present pass leave, and what the distance does.
    float Fade(double time) const;
    float FallOff() const;

    GameSaveCacheModel& cache_;
    ContainerTreeElementPtr element_;
    Ref<PVSoundConfig> container_;
    SoundPlace place_;
    std::function<void()> onOver_;
    std::shared_ptr<Track> track_;
    std::vector<ContainerAndAddition> additions_;

    // The fade that the action asks for lengthens those of the first pass.
    CurveEase ease_ = CurveEase::Linear;
    float fade_ = 0;
    AudioClipInfo times_;
    double delay_ = 0;
    int32_t passes_ = 0;
    bool isLast_ = false;
    // By the mixer's clock: when the clip of this pass begins, and when the pass is over.
    double start_ = 0, end_ = 0;
    // The clip's place where this pass begins, and where it ends.
    double from_ = 0, to_ = 0;
    float pitch_ = 1;

    SoundTween pauseTween_, stopTween_;
    float resumePercent_ = 1, playPercent_ = 1;
    // When and where it was frozen.
    bool isFrozen_ = false;
    double frozenAt_ = 0, frozenPlace_ = 0;
};

// Those that are idle wait here for their next sound.
class AudioObjectPoolModel {
 public:
    using AudioObjectPtr = std::shared_ptr<AudioObject>;

    explicit AudioObjectPoolModel(GameSaveCacheModel& gameSaveCache) : cache_(gameSaveCache) {}

    AudioObjectPtr Spawn();
    void UnSpawn(const AudioObjectPtr& voice);
    int ActiveListCount() const { return static_cast<int>(active_.size()); }
    void Clear();

 private:
    GameSaveCacheModel& cache_;
    std::vector<AudioObjectPtr> inactive_, active_;
};

}  // namespace game::PVLibraryTarnSound
