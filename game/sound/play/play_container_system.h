// Does what events say: plays containers, as far as limits and exclusions let it, and stops or changes them.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "game/sound/play/execute_sound_event_return_data.h"
#include "game/sound/play/play_container_cache_model.h"
#include "game/sound/play/sub_event_system.h"
#include "game/sound/state/audio_state_cache_model.h"

namespace game::PVLibraryTarnSound {

// Numbers for plays. Each is handed out again only after it has come back.
class TempPlayContainerID {
 public:
    static int GetTempID();
    static void ReleaseID(int id) { used_.erase(id); }
    static void Clear() { used_.clear(); }
    // For a look at what is out.
    static std::string HasSetToList();

 private:
    static inline int last_ = 0;
    static inline std::unordered_set<int> used_;
};

// Players that are made before they start, so that all of them start together.
struct PlayContainerPoolModel {
    bool NeedPutInPool = false;
    std::vector<ContainerPlayerPtr> players;
};

class PlayContainerSystem {
 public:
    ExecuteSoundEventReturnData ExecuteSoundEvent(const SoundEvent& soundEvent,
                                                  const ExecuteSoundEventReturnData* data,
                                                  const SoundPlace& place);
    // Loads what the event may play, so that nothing has to be loaded while the mixer is held.
    static void LoadClips(const SoundEvent& soundEvent);
    // Ends everything at once, and lets nothing of what events have changed remain.
    void StopAllSound();
    void OnUpdate();

    static bool IsBGMMute() { return GameSaveCacheModel::IsBGMMute(); }
    static bool IsOtherMute() { return GameSaveCacheModel::IsOtherMute(); }

    PlayContainerCacheModel& plays() { return plays_; }
    AudioObjectPoolModel& voices() { return voices_; }
    PlayContainerPoolModel& pool() { return pool_; }

    // --- For the players

    // Null when it can't start.
    ContainerPlayerPtr PlayChildContainer(const SubEventDataArg& arg, const SoundPlace& place,
                                          const ContainerTreeElementPtr& element,
                                          const ContainerPlayerPtr& parent);
    void PlayPoolContainer();
    void OnPlayerOver(const ContainerPlayerPtr& player);
    // Has the container something to play? If not, that is logged.
    static bool HasClip(const ContainerTreeElement& element);

 private:
    void ExecuteSubSoundEvent(const SubSoundEvent& action, int id, const SoundPlace& place);
    void ExecuteSoundByType(const SubSoundEvent& action, SubEventDataArg arg, int id,
                            const SoundPlace& place);

    void ExecutePlaySound(const SubSoundEvent& action, const SubEventDataArg& arg, int id,
                          const SoundPlace& place);
    void ExecuteStopSound(const SubSoundEvent& action, const SubEventDataArg& arg, int id,
                          const SoundPlace& place, const ContainerTreeElement& element);
    void SetValue(const ContainerTreeElementPtr& element, ExecuteSoundType type, SubEventDataArg arg);
    ContainerPlayerPtr CreateAndTriggerPlayer(const SubEventDataArg& arg, int id, const SoundPlace& place,
                                              const ContainerTreeElementPtr& element,
                                              const ContainerPlayerPtr& parent);
    ContainerPlayerPtr CreateContainerPlayer(ContainerType type);

    // Does a limit refuse another play? Else oldest_ is the play that has to make room, if one has.
    bool HasLimit(const ContainerTreeElement& element);
    void MakeRoom();
    bool HasMutex(const SubSoundEvent& action) const;
    bool HasMutex(const ContainerTreeElement& element, float mutexLength) const;

    GameSaveCacheModel state_;
    AudioStateCacheModel fades_{state_};
    AudioObjectPoolModel voices_{state_};
    PlayContainerCacheModel plays_;
    PlayContainerPoolModel pool_;
    SubEventSystem waiting_;
    ContainerPlayerPtr oldest_;
};

// Lets random and sequence containers begin anew.
class ResetContainerSystem {
 public:
    static void ResetAllContainer();
    static void ResetContainerIndex(const ContainerTreeElement& element);
};

}  // namespace game::PVLibraryTarnSound
