#include "game/sound/play/play_container_system.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <fmt/core.h>

#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

// --- Numbers of plays

int TempPlayContainerID::GetTempID() {
    do {
        last_ = last_ == std::numeric_limits<int>::max() ? 0 : last_ + 1;
    } while (!used_.insert(last_).second);
    return last_;
}

std::string TempPlayContainerID::HasSetToList() {
    std::string list = "id:\n";
    for (const int id : used_) list += fmt::format("{} |", id);
    return list;
}

// --- Events

ExecuteSoundEventReturnData PlayContainerSystem::ExecuteSoundEvent(const SoundEvent& soundEvent,
                                                                   const ExecuteSoundEventReturnData* data,
                                                                   const SoundPlace& place) {
    ExecuteSoundEventReturnData begun;
    for (const SubSoundEvent& action : soundEvent.elementList) {
        const bool plays = action.executeSoundType == ExecuteSoundType::Play;
        if (!action.enableSelf || (plays && !action.IsProbability())) continue;
        if (!RuntimeUtils::IsControlAll(action.executeSoundType) && !action.containerTreeElement()) {
            SoundLog::LogError(
                fmt::format("{} 中的{}事件没有设置容器", soundEvent.name, NameOf(action.executeSoundType)),
                LogTag::EventLog);
            continue;
        }
        const std::string& name = action.GetContainerName();
        int id = -1;
        if (plays) {
            id = TempPlayContainerID::GetTempID();
            begun.AddItem(name, id);
        } else if (data && !name.empty()) {
            id = data->GetID(name);
        }
        ExecuteSubSoundEvent(action, id, place);
    }
    return begun;
}

void PlayContainerSystem::ExecuteSubSoundEvent(const SubSoundEvent& action, int id, const SoundPlace& place) {
    const bool concernsAll = RuntimeUtils::IsControlAll(action.executeSoundType);
    const ContainerTreeElementPtr element = concernsAll ? nullptr : action.containerTreeElement();
    if (!concernsAll && !element->referenceContainer())
        return SoundLog::LogError("容器不允许选择根节点Audio_mixer", LogTag::EventLog);
    waiting_.AddSubEventUnit(element, action.executeSoundType, action.DelayTime(),
                             [this, action, arg = action.GetSubEventDataArg(), id, place] {
                                 ExecuteSoundByType(action, arg, id, place);
                             });
}

void PlayContainerSystem::ExecuteSoundByType(const SubSoundEvent& action, SubEventDataArg arg, int id,
                                             const SoundPlace& place) {
    using Type = ExecuteSoundType;
    const ContainerTreeElementPtr element = action.containerTreeElement();
    // The bank may have been read anew since it was fired.
    if (!element && !RuntimeUtils::IsControlAll(action.executeSoundType)) return;
    // The container alone is told by its id; those below it all are.
    const auto withChildren = [&](const std::function<void(const std::string& name, int id)>& tell) {
        tell(element->name, id);
        RuntimeUtils::GetAllChild(element.get(), [&](ContainerTreeElement& child) { tell(child.name, -1); });
    };
    switch (action.executeSoundType) {
        case Type::Play:
            return ExecutePlaySound(action, arg, id, place);
        case Type::Stop:
            return ExecuteStopSound(action, arg, id, place, *element);
        case Type::StopAll:
            return plays_.StopAll(arg);
        case Type::Pause:
            return withChildren([&](const std::string& name, int play) { plays_.Pause(name, arg, play); });
        case Type::PauseAll:
            return plays_.PauseAll(arg);
        case Type::Resume:
            return withChildren([&](const std::string& name, int play) { plays_.Resume(name, arg, play); });
        case Type::ResumeAll:
            return plays_.ResumeAll(arg);
        case Type::Break:
            return withChildren([&](const std::string& name, int play) { plays_.Break(name, play); });
        case Type::SetVolume:
        case Type::SetPitch:
        case Type::SetLPF:
        case Type::SetHPF:
            return SetValue(element, action.executeSoundType, arg);
        case Type::ResetVolume:
            return fades_.AddResetState(element, arg, &AudioTweenData::ResetVolumeState);
        case Type::ResetVolumeAll:
            return fades_.AddResetAllState(arg, &AudioTweenData::ResetVolumeState);
        case Type::ResetPitch:
            return fades_.AddResetState(element, arg, &AudioTweenData::ResetPitchState);
        case Type::ResetPitchAll:
            return fades_.AddResetAllState(arg, &AudioTweenData::ResetPitchState);
        case Type::ResetLPF:
            return fades_.AddResetState(element, arg, &AudioTweenData::ResetLpfState);
        case Type::ResetLPFAll:
            return fades_.AddResetAllState(arg, &AudioTweenData::ResetLpfState);
        case Type::ResetHPF:
            return fades_.AddResetState(element, arg, &AudioTweenData::ResetHpfState);
        case Type::ResetHPFAll:
            return fades_.AddResetAllState(arg, &AudioTweenData::ResetHpfState);
        case Type::Mute:
            return fades_.AddMuteState(element, arg);
        case Type::UnMute:
            return fades_.AddResetState(element, arg, &AudioTweenData::UnMuteState);
        case Type::UnMuteAll:
            return fades_.AddResetAllState(arg, &AudioTweenData::UnMuteState);
        case Type::MuteBGM:
            return state_.MuteBGM();
        case Type::UnMuteBGM:
            return state_.UnMuteBGM();
        case Type::MuteOther:
            return state_.MuteOther();
        case Type::UnMuteOther:
            return state_.UnMuteOther();
        case Type::Null:
            return;
    }
}

// Works out what a relative value means now. Volumes are told in decibels.
void PlayContainerSystem::SetValue(const ContainerTreeElementPtr& element, ExecuteSoundType type,
                                   SubEventDataArg arg) {
    const bool isRelative = arg.ValueType == SetValueType::Relative;
    if (type == ExecuteSoundType::SetVolume) {
        const float now = state_.GetContainerVolume(*element, false);
        const float db = arg.setData + (!isRelative ? 0 : now == 0 ? -96 : 20 * std::log10(now));
        arg.setData = RuntimeUtils::DBToVolume(db);
        fades_.AddSetVolumeState(element, arg);
    } else if (type == ExecuteSoundType::SetPitch) {
        if (isRelative) arg.setData += state_.GetContainerPitch(*element, false);
        arg.setData = std::clamp(arg.setData, 0.f, 3.f);
        fades_.AddSetPitchState(element, arg);
    } else if (type == ExecuteSoundType::SetLPF) {
        if (isRelative)
            arg.setData = std::clamp(arg.setData + state_.GetElementLpf(*element, false), -100.f, 100.f);
        fades_.AddSetLpfState(element, arg);
    } else {
        if (isRelative)
            arg.setData = std::clamp(arg.setData + state_.GetElementHpf(*element, false), -100.f, 100.f);
        fades_.AddSetHpfState(element, arg);
    }
}

void PlayContainerSystem::ExecuteStopSound(const SubSoundEvent& action, const SubEventDataArg& arg, int id,
                                           const SoundPlace& place, const ContainerTreeElement& element) {
    if (action.TraverseAllElementCheckIsIgnore(element))
        return SoundLog::Log(element.name + " 被停止事件忽略", LogTag::EventLog);
    plays_.Stop(element.name, arg, id, &action, place);
    // A single play stops what it has started itself.
    if (id != -1) return;
    for (const ContainerTreeElement* child : element.containers())
        ExecuteStopSound(action, arg, -1, place, *child);
}

void PlayContainerSystem::StopAllSound() {
    plays_.StopAll({});
    state_.ClearCache();
    fades_.Clear();
    waiting_.Clear();
    ResetContainerSystem::ResetAllContainer();
}

void PlayContainerSystem::OnUpdate() {
    waiting_.OnUpdate();
    plays_.OnUpdate();
    fades_.OnUpdate();
}

// --- Playing

void PlayContainerSystem::LoadClips(const SoundEvent& soundEvent) {
    const auto load = [](ContainerTreeElement& element) {
        if (auto* clip = dynamic_cast<ICanGetClipInfo*>(element.referenceContainer().get())) clip->GetClip();
    };
    const auto loadAll = [&](const ContainerTreeElementPtr& element) {
        if (!element) return;
        load(*element);
        RuntimeUtils::GetAllChild(element.get(), load);
    };
    for (const SubSoundEvent& action : soundEvent.elementList) {
        if (action.executeSoundType != ExecuteSoundType::Play) continue;
        loadAll(action.containerTreeElement());
        for (const MutexContainerElement& other : action.mMutexList) loadAll(other.containerTreeElement());
    }
}

bool PlayContainerSystem::HasClip(const ContainerTreeElement& element) {
    const Ref<ContainerBase> container = element.referenceContainer();
    auto* const clip = dynamic_cast<ICanGetClipInfo*>(container.get());
    if (!clip || !clip->GetClipName().empty() || RuntimeUtils::HasEnglishVoice(element.name, *container))
        return true;
    SoundLog::LogError(fmt::format("要播放的容器 {} 不存在音效资源", element.name), LogTag::SoundLog);
    return false;
}

void PlayContainerSystem::ExecutePlaySound(const SubSoundEvent& action, const SubEventDataArg& arg, int id,
                                           const SoundPlace& place) {
    const ContainerTreeElementPtr element = action.containerTreeElement();
    if (!HasClip(*element) || HasLimit(*element)) return TempPlayContainerID::ReleaseID(id);
    if (HasMutex(action)) {
        SoundLog::Log(action.GetContainerName() + " 被互斥掉了", LogTag::EventLog);
        return TempPlayContainerID::ReleaseID(id);
    }
    MakeRoom();
    CreateAndTriggerPlayer(arg, id, place, element, nullptr);
}

ContainerPlayerPtr PlayContainerSystem::PlayChildContainer(const SubEventDataArg& arg,
                                                           const SoundPlace& place,
                                                           const ContainerTreeElementPtr& element,
                                                           const ContainerPlayerPtr& parent) {
    if (HasLimit(*element)) return nullptr;
    MakeRoom();
    return CreateAndTriggerPlayer(arg, TempPlayContainerID::GetTempID(), place, element, parent);
}

ContainerPlayerPtr PlayContainerSystem::CreateContainerPlayer(ContainerType type) {
    switch (type) {
        case ContainerType::ActorMixer:
        case ContainerType::SwitchContainer:
            return std::make_shared<ContainerPlayerBase>(*this);
        case ContainerType::RandomContainer:
            return std::make_shared<RandomContainerPlayer>(*this);
        case ContainerType::SequenceContainer:
            return std::make_shared<SequenceContainerPlayer>(*this);
        case ContainerType::BlendContainer:
            return std::make_shared<BlendContainerPlayer>(*this);
        case ContainerType::SoundSFX:
        case ContainerType::SoundVoice:
        case ContainerType::SoundEmpty:
            return std::make_shared<SoundContainerPlayer>(*this);
        case ContainerType::BGM:
            return std::make_shared<BGMPlayer>(*this);
        case ContainerType::Root:
        case ContainerType::AudioClipContainer:
            break;
    }
    return nullptr;
}

ContainerPlayerPtr PlayContainerSystem::CreateAndTriggerPlayer(const SubEventDataArg& arg, int id,
                                                               const SoundPlace& place,
                                                               const ContainerTreeElementPtr& element,
                                                               const ContainerPlayerPtr& parent) {
    ContainerPlayerPtr player = CreateContainerPlayer(element->containerType);
    if (!player) return nullptr;
    player->Initialize(arg, element, place, parent);
    player->ContainerCacheID = id;
    plays_.AddContainerCache(player);
    if (pool_.NeedPutInPool && !element->hasChildren()) {
        pool_.players.push_back(player);
    } else if (!player->PlayContainer()) {
        OnPlayerOver(player);
        return nullptr;
    }
    return player;
}

void PlayContainerSystem::PlayPoolContainer() {
    pool_.NeedPutInPool = false;
    for (const ContainerPlayerPtr& player : std::exchange(pool_.players, {}))
        if (!player->PlayContainer()) player->CurPlayFailed();
}

void PlayContainerSystem::OnPlayerOver(const ContainerPlayerPtr& player) {
    plays_.RemoveContainerById(player->ContainerName, player->ContainerCacheID);
    TempPlayContainerID::ReleaseID(player->ContainerCacheID);
}

// --- Limits and exclusions

bool PlayContainerSystem::HasLimit(const ContainerTreeElement& element) {
    oldest_ = nullptr;
    for (const ContainerTreeElement* at = &element; at && at->containerType != ContainerType::Root;
         at = at->container()) {
        const AudioLimitBox* limit = at->GetAudioLimitBox();
        if (!limit) break;
        const auto plays = limit->limitSound ? plays_.GetCacheData(*at) : PlayContainerCacheModel::Plays();
        if (!plays.empty() && static_cast<int>(plays.size()) >= limit->limitCount) {
            // The nearest full one decides.
            if (limit->discardType == DiscardType::DiscardOldest) oldest_ = plays.front().containerPlayerBase;
            if (!oldest_)
                SoundLog::Log("播放数量超过上限,将停止最新播放的容器" + element.name, LogTag::SoundLog);
            return !oldest_;
        }
        if (limit->ignoreParent) break;
    }
    return false;
}

void PlayContainerSystem::MakeRoom() {
    const ContainerPlayerPtr oldest = std::exchange(oldest_, nullptr);
    if (!oldest) return;
    SoundLog::Log("播放数量超过上限,将停止最早播放的容器" + oldest->ContainerName, LogTag::SoundLog);
    if (std::erase(pool_.players, oldest)) {
        oldest->CurPlayFailed();
    } else {
        oldest->StopByLimit();
    }
}

bool PlayContainerSystem::HasMutex(const SubSoundEvent& action) const {
    return std::ranges::any_of(action.mMutexList, [&](const MutexContainerElement& other) {
        const ContainerTreeElementPtr element = other.containerTreeElement();
        return element && HasMutex(*element, other.mutexLength);
    });
}

bool PlayContainerSystem::HasMutex(const ContainerTreeElement& element, float mutexLength) const {
    if (element.hasChildren())
        return std::ranges::any_of(element.containers(), [&](const ContainerTreeElement* child) {
            return HasMutex(*child, mutexLength);
        });
    double length = mutexLength;
    if (ReferenceAudioClipItemInfo* clip = RuntimeUtils::GetAudioClipItemInfo(element))
        length = std::min(clip->GetActualLength(), length) + clip->audioClipInfo.endBlankLength;
    return plays_.HasMutex(element.name, length);
}

// --- Beginning anew

void ResetContainerSystem::ResetAllContainer() {
    const Ref<PVSoundResources> bank = PVSoundResources::instance();
    const Ref<TreeAsset> tree = bank ? bank->treeAsset() : nullptr;
    if (!tree) return;
    for (const ContainerTreeElementPtr& element : tree->treeElements) ResetContainerIndex(*element);
}

void ResetContainerSystem::ResetContainerIndex(const ContainerTreeElement& element) {
    const Ref<ContainerBase> container = element.referenceContainer();
    if (auto* random = dynamic_cast<RandomContainer*>(container.get())) random->ResetRandomIndex();
    if (auto* sequence = dynamic_cast<SequenceContainer*>(container.get())) sequence->ResetIndex();
}

}  // namespace game::PVLibraryTarnSound
