// What the files of the sound bank are called, and where they lie.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>

#include "game/sound/bank/audio_mixer.h"
#include "game/sound/bank/container_type.h"

namespace game::PVLibraryTarnSound {

class SoundFileUtil {
 public:
    static constexpr std::string_view SoundEventName = "SoundEvent", AudioMixerName = "AudioMixer",
                                      DefaultMixerMasterName = "Master", masterGroupName = "Master",
                                      assetSuffix = ".asset";
    static constexpr std::array<std::string_view, 3> AudioMixerGroupNameArray{"BGM", "SFX", "VO"};
    // What a new container is called, by its type.
    static constexpr std::array<std::string_view, 10> containerNameArray{"Root",
                                                                         "MixerContainer",
                                                                         "SwitchContainer",
                                                                         "RandomContainer",
                                                                         "SequenceContainer",
                                                                         "BlendContainer",
                                                                         "SoundSfxContainer",
                                                                         "SoundVoiceContainer",
                                                                         "SoundEmptyContainer",
                                                                         "BGMContainer"};

    static std::string GetAudioClipFolder();
    static std::string GetContainerFolder();
    static std::string GetEventFolder();
    static std::string GetAudioMixerFolder();
    static std::string SoundMixerPath();
    static std::string PVSoundResourecesPath();
    static std::string TreeAssetPath();
    static std::string EventListAssetPath();
    static std::string MixerListAssetPath();

    // A file's path, and the name that the thing in it gets.
    using PathAndName = std::pair<std::string, std::string>;

    static std::string_view GetContainerName(ContainerType type);
    // "Foo" becomes "Foo0", and "Foo7" becomes "Foo8".
    static PathAndName GetContainerPath(ContainerType type, std::string_view name);
    static PathAndName GetContainerPath(std::string_view folder, std::string_view name);
    static PathAndName RecursionName(int index, std::string_view folder, std::string_view name,
                                     std::string_view suffix);
    static PathAndName GetSoundEventPath(std::string_view name);
    static PathAndName GetMixerPath(std::string_view name);
    // "Drum" becomes "Drum_0", and "Drum_3" becomes "Drum_4".
    static std::string GetNotRepeatingName(const std::string& name);
    // The same, until no group of the mixer has that name.
    static std::string GetNoRepeatingName(std::string name, const AudioMixer& mixer);
};

}  // namespace game::PVLibraryTarnSound
