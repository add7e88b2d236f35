// Groups that sounds are sorted into: "BGM", "SFX" and "VO" below "Master". They are names only; nothing
// changes how loud a whole group is.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/resources.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

struct AudioMixerGroup final : Asset {
    std::string name;
};

struct AudioMixer final : Asset {
    std::vector<Ref<AudioMixerGroup>> groups;
};

// Through the loader that the game has registered; null when there is none of that name.
Ref<AudioMixerGroup> FindMixerGroup(std::string_view mixerPath, std::string_view name);

class AudioMixerExtension {
 public:
    static Ref<AudioMixerGroup> GetAudioMixerGroupByName(const AudioMixer& mixer, std::string_view name);
    static Ref<AudioMixerGroup> GetAudioMixerMasterGroup(const AudioMixer& mixer);
};

}  // namespace game::PVLibraryTarnSound
