// The sounds themselves: events of the bank, fired by name. The game fires its own through SoundManager.
#pragma once

#include <functional>
#include <string_view>

#include "engine/audio/sound_clip.h"
#include "game/sound/play/execute_sound_event_return_data.h"

namespace engine {
class SceneObject;
}

namespace game::PVLibraryTarnSound {

using namespace engine;

class SoundManager {
 public:
    // Does what the event says, at an object if the sound has a place. What an earlier event has begun to
    // play can be given along: a stop, for one, then ends only that.
    static ExecuteSoundEventReturnData ExecuteEvent(std::string_view eventName,
                                                    const SceneObject* parent = nullptr,
                                                    const ExecuteSoundEventReturnData* data = nullptr);

    // Makes everything ready. The first event does it, too.
    static void SoundInit();
    // Reads the bank anew.
    static void ResetPvSoundResources();

    using LoadClip = std::function<Ref<SoundClip>(std::string_view path)>;
    using UnLoadClip = std::function<void(const SoundClip* clip)>;
    using LoadAsset = std::function<Ref<Asset>(std::string_view path)>;
    using LoadSubAsset = std::function<Ref<Asset>(std::string_view path, std::string_view subAssetName)>;
    static void RegisterLoadClipCallBack(LoadClip callBack);
    static void RegisterUnLoadClipCallBack(UnLoadClip callBack);
    static void RegisterLoadAssetCallBack(LoadAsset callBack);
    static void RegisterLoadSubAssetByPathAndName(LoadSubAsset callBack);

    // Is the music switched off, or everything else?
    static bool IsBGMMute();
    static bool IsOtherMute();
};

}  // namespace game::PVLibraryTarnSound
