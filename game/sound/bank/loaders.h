// How the bank gets its files: by loaders that the game registers once, through the facade in
// game/sound/sound_library.h.
#pragma once

#include <functional>
#include <string_view>

#include "engine/audio/sound_clip.h"
#include "engine/storage/resources.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

struct Loaders {
    static inline std::function<Ref<SoundClip>(std::string_view path)> clip;
    static inline std::function<void(const SoundClip* clip)> unloadClip;
    static inline std::function<Ref<Asset>(std::string_view path)> asset;
    static inline std::function<Ref<Asset>(std::string_view path, std::string_view name)> subAsset;

    // Null when nothing is found. That no loader is registered is logged.
    static Ref<SoundClip> LoadAudioClip(std::string_view path);
    static Ref<Asset> LoadAsset(std::string_view path);
    static Ref<Asset> LoadSubAsset(std::string_view path, std::string_view name);

    // Throws std::bad_cast when it is something else.
    template <class T>
    static Ref<T> LoadAsset(std::string_view path) {
        const Ref<Asset> found = LoadAsset(path);
        return found ? &dynamic_cast<T&>(*found) : nullptr;
    }
};

}  // namespace game::PVLibraryTarnSound
