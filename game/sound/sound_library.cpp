#include "game/sound/sound_library.h"

#include <string>
#include <unordered_map>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "game/sound/bank/loaders.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/sound_log.h"
#include "game/sound/pv_sound_system.h"

namespace game::PVLibraryTarnSound {

// Those that were fired are remembered: the bank's list is long.
static std::unordered_map<std::string, Ref<SoundEvent>> known;

static Ref<SoundEvent> FindEvent(std::string_view eventName) {
    const std::string name(eventName);
    if (const auto found = known.find(name); found != known.end() && found->second) return found->second;
    const Ref<PVSoundResources> bank = PVSoundResources::instance();
    const Ref<SoundEvent> event = bank ? bank->GetSoundEventByName(name) : nullptr;
    if (event) {
        known[name] = event;
    } else {
        known.erase(name);
    }
    return event;
}

ExecuteSoundEventReturnData SoundManager::ExecuteEvent(std::string_view eventName, const SceneObject* parent,
                                                       const ExecuteSoundEventReturnData* data) {
    if (eventName.empty()) {
        SoundLog::LogError("注意! 传入了一个空的事件名称", LogTag::EventLog);
        return {};
    }
    const Ref<SoundEvent> event = FindEvent(eventName);
    if (!event) {
        // Without a bank, all is silent, and that has been told.
        if (PVSoundResources::instance())
            SoundLog::TellFault(fmt::format("不存在 {} 这个事件,请检查是否写错了事件名", eventName));
        return {};
    }
    if (parent) {
        Log("Sound: {} at {}", eventName, parent->path());
    } else {
        Log("Sound: {}", eventName);
    }
    if (event->elementList.empty()) {
        SoundLog::LogError(fmt::format("事件 {} 没有设置子事件", eventName), LogTag::SystemLog);
        return {};
    }
    SoundInit();
    PlayContainerSystem::LoadClips(*event);
    return PVSoundSystem::Instance().playContainerSystem().ExecuteSoundEvent(*event, data,
                                                                             SoundPlace(parent));
}

void SoundManager::SoundInit() { PVSoundSystem::MakeSureScript(); }

void SoundManager::ResetPvSoundResources() {
    known.clear();
    PVSoundResources::InitPVSoundResources(nullptr);
    RunTimeReferenceContainerManager::Instance().Clear();
    PVSoundResources::instance();
}

void SoundManager::RegisterLoadClipCallBack(LoadClip callBack) { Loaders::clip = std::move(callBack); }
void SoundManager::RegisterUnLoadClipCallBack(UnLoadClip callBack) {
    Loaders::unloadClip = std::move(callBack);
}
void SoundManager::RegisterLoadAssetCallBack(LoadAsset callBack) { Loaders::asset = std::move(callBack); }
void SoundManager::RegisterLoadSubAssetByPathAndName(LoadSubAsset callBack) {
    Loaders::subAsset = std::move(callBack);
}

bool SoundManager::IsBGMMute() { return PlayContainerSystem::IsBGMMute(); }
bool SoundManager::IsOtherMute() { return PlayContainerSystem::IsOtherMute(); }

}  // namespace game::PVLibraryTarnSound
