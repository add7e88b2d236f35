/*
 * Passes requests for clips and assets on to the callbacks registered in Loaders; a missing
 * callback costs a log line and gives null instead of a std::bad_function_call.
 */
#include "game/sound/bank/loaders.h"

#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

Ref<SoundClip> Loaders::LoadAudioClip(std::string_view path) {
    // An empty path gives null without a log line, whether or not a callback is registered.
    if (path.empty()) return nullptr;
    if (clip) return clip(path);
    SoundLog::LogError("尚未注册AudioClip加载回调!", LogTag::SystemLog);
    return nullptr;
}

Ref<Asset> Loaders::LoadAsset(std::string_view path) {
    if (asset) return asset(path);
    SoundLog::LogError("尚未注册资源加载回调!", LogTag::SystemLog);
    return nullptr;
}

Ref<Asset> Loaders::LoadSubAsset(std::string_view path, std::string_view name) {
    if (subAsset) return subAsset(path, name);
    SoundLog::LogError("尚未注册AudioMixer子资源加载回调", LogTag::SystemLog);
    return nullptr;
}

}  // namespace game::PVLibraryTarnSound
