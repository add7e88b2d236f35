// All that plays: containers by name, each play with a number of its own.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/sound/play/container_players.h"

namespace game::PVLibraryTarnSound {

struct PlayContainerCacheData {
    Ref<ContainerBase> containerBase;
    int containerPlayID;
    ContainerPlayerPtr containerPlayerBase;
    // By the mixer's clock.
    double StartPlayTime;

    // Does it play a sound, and not only others?
    bool isTrue() const { return !containerPlayerBase->GetContainerElement()->hasChildren(); }
};

class PlayContainerCacheModel {
 public:
    using Plays = std::vector<PlayContainerCacheData>;

    // Everything ends at once: nobody has to be told.
    bool IsStopAll = false;

    void AddContainerCache(const ContainerPlayerPtr& player);
    void RemoveContainerById(std::string_view containerName, int id);

    // Null when there is none.
    const PlayContainerCacheData* GetContainer(std::string_view containerName, int id) const;
    // The oldest first.
    Plays GetContainerCache(std::string_view containerName) const;
    // The sounds themselves, by the names of their containers.
    std::map<std::string, Plays, std::less<>> GetTruePlayContainer() const;
    bool HasAudioPlay() const;
    bool HasPlay(std::string_view containerName) const { return !GetContainerCache(containerName).empty(); }
    bool HasPause(std::string_view containerName) const;
    // Does the container play, for at most so many seconds? 0 stands for any time.
    bool HasMutex(std::string_view containerName, double mutexLength) const;

    // All sounds that count for the limit of a container: its own and those below it, up to where a limit
    // stands alone. The oldest first.
    Plays GetCacheData(const ContainerTreeElement& node) const;

    // An id of -1 stands for all plays of the container at that place.
    void Stop(std::string_view containerName, const SubEventDataArg& arg, int id, const SubSoundEvent* action,
              const SoundPlace& place = {});
    void StopAll(const SubEventDataArg& arg);
    void Pause(std::string_view containerName, const SubEventDataArg& arg, int id);
    void PauseAll(const SubEventDataArg& arg);
    void Resume(std::string_view containerName, const SubEventDataArg& arg, int id);
    void ResumeAll(const SubEventDataArg& arg);
    void Break(std::string_view containerName, int id);

    void OnUpdate();

 private:
    using Action = std::function<void(ContainerPlayerBase& player, int id)>;

    void ExecuteByID(std::string_view containerName, int id, const Action& action);
    void ExecuteAll(const Action& action);

    Plays plays_;
    // Those that are over live on until the next update: they may just be telling it.
    std::vector<ContainerPlayerPtr> over_;
};

}  // namespace game::PVLibraryTarnSound
