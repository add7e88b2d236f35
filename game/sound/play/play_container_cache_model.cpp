#include "game/sound/play/play_container_cache_model.h"

#include <algorithm>
#include <ranges>

#include <fmt/core.h>

#include "engine/audio/mixer.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

void PlayContainerCacheModel::AddContainerCache(const ContainerPlayerPtr& player) {
    plays_.push_back({player->GetContainerBase(), player->ContainerCacheID, player, Mixer::Now()});
}

void PlayContainerCacheModel::RemoveContainerById(std::string_view containerName, int id) {
    std::erase_if(plays_, [&](const PlayContainerCacheData& play) {
        const bool isIt =
            play.containerPlayID == id && play.containerPlayerBase->ContainerName == containerName;
        if (isIt) over_.push_back(play.containerPlayerBase);
        return isIt;
    });
}

// --- Questions

const PlayContainerCacheData* PlayContainerCacheModel::GetContainer(std::string_view containerName,
                                                                    int id) const {
    for (const PlayContainerCacheData& play : plays_)
        if (play.containerPlayID == id && play.containerPlayerBase->ContainerName == containerName)
            return &play;
    return nullptr;
}

PlayContainerCacheModel::Plays PlayContainerCacheModel::GetContainerCache(
    std::string_view containerName) const {
    Plays plays;
    std::ranges::copy_if(plays_, std::back_inserter(plays), [&](const PlayContainerCacheData& play) {
        return play.containerPlayerBase->ContainerName == containerName;
    });
    return plays;
}

std::map<std::string, PlayContainerCacheModel::Plays, std::less<>>
PlayContainerCacheModel::GetTruePlayContainer() const {
    std::map<std::string, Plays, std::less<>> plays;
    for (const PlayContainerCacheData& play : plays_)
        if (play.isTrue()) plays[play.containerPlayerBase->ContainerName].push_back(play);
    return plays;
}

bool PlayContainerCacheModel::HasAudioPlay() const {
    return std::ranges::any_of(plays_, &PlayContainerCacheData::isTrue);
}

bool PlayContainerCacheModel::HasPause(std::string_view containerName) const {
    return std::ranges::any_of(GetContainerCache(containerName), [](const PlayContainerCacheData& play) {
        return play.containerPlayerBase->IsPause;
    });
}

bool PlayContainerCacheModel::HasMutex(std::string_view containerName, double mutexLength) const {
    return std::ranges::any_of(GetContainerCache(containerName), [&](const PlayContainerCacheData& play) {
        return mutexLength <= 0 || play.containerPlayerBase->ContainerPlayerTimeLength() <= mutexLength;
    });
}

// Does a sound count for the limit of a container?
static bool CheckMatch(const ContainerTreeElement& node, const ContainerTreeElement* at) {
    while (at && at->containerType != ContainerType::Root) {
        if (at->name == node.name) return true;
        const AudioLimitBox* limit = at->GetAudioLimitBox();
        if (limit && limit->ignoreParent) return false;
        at = at->container();
    }
    return false;
}

PlayContainerCacheModel::Plays PlayContainerCacheModel::GetCacheData(const ContainerTreeElement& node) const {
    Plays plays;
    std::ranges::copy_if(plays_, std::back_inserter(plays), [&](const PlayContainerCacheData& play) {
        return play.isTrue() && CheckMatch(node, play.containerPlayerBase->GetContainerElement().get());
    });
    std::ranges::sort(plays, {}, [](const PlayContainerCacheData& play) {
        return std::pair(play.StartPlayTime, play.containerPlayID);
    });
    return plays;
}

// --- Actions. All walk copies: a player that ends leaves the list, and its parent may start another.

void PlayContainerCacheModel::ExecuteAll(const Action& action) {
    const Plays plays = plays_;
    for (const PlayContainerCacheData& play : std::views::reverse(plays))
        action(*play.containerPlayerBase, play.containerPlayID);
}

void PlayContainerCacheModel::ExecuteByID(std::string_view containerName, int id, const Action& action) {
    const Plays plays = GetContainerCache(containerName);
    bool isFound = plays.empty();
    for (const PlayContainerCacheData& play : std::views::reverse(plays)) {
        if (id != -1 && play.containerPlayID != id) continue;
        isFound = true;
        action(*play.containerPlayerBase, play.containerPlayID);
    }
    if (!isFound)
        SoundLog::LogError(fmt::format("id为 {} 的 {} 容器没有处于播放状态", id, containerName),
                           LogTag::EventLog);
}

void PlayContainerCacheModel::Stop(std::string_view containerName, const SubEventDataArg& arg, int id,
                                   const SubSoundEvent* action, const SoundPlace& place) {
    ExecuteByID(containerName, id, [&](ContainerPlayerBase& player, int playID) {
        if (player.IsOf(place)) player.StopContainer(arg, playID, action);
    });
}

void PlayContainerCacheModel::StopAll(const SubEventDataArg& arg) {
    IsStopAll = arg.timeLength <= 0;
    ExecuteAll([&](ContainerPlayerBase& player, int) { player.StopContainer(arg, -1, nullptr); });
    if (IsStopAll) {
        for (const PlayContainerCacheData& play : plays_) over_.push_back(play.containerPlayerBase);
        plays_.clear();
    }
    IsStopAll = false;
}

void PlayContainerCacheModel::Pause(std::string_view containerName, const SubEventDataArg& arg, int id) {
    ExecuteByID(containerName, id,
                [&](ContainerPlayerBase& player, int playID) { player.PauseContainer(arg, playID); });
}

void PlayContainerCacheModel::PauseAll(const SubEventDataArg& arg) {
    ExecuteAll([&](ContainerPlayerBase& player, int id) { player.PauseContainer(arg, id); });
}

void PlayContainerCacheModel::Resume(std::string_view containerName, const SubEventDataArg& arg, int id) {
    ExecuteByID(containerName, id,
                [&](ContainerPlayerBase& player, int playID) { player.ResumeContainer(arg, playID); });
}

void PlayContainerCacheModel::ResumeAll(const SubEventDataArg& arg) {
    ExecuteAll([&](ContainerPlayerBase& player, int id) { player.ResumeContainer(arg, id); });
}

void PlayContainerCacheModel::Break(std::string_view containerName, int id) {
    ExecuteByID(containerName, id, [](ContainerPlayerBase& player, int) { player.StopContainerLoop(); });
}

void PlayContainerCacheModel::OnUpdate() {
    over_.clear();
    const Plays plays = plays_;
    for (const PlayContainerCacheData& play : plays) play.containerPlayerBase->OnUpdate();
}

}  // namespace game::PVLibraryTarnSound
