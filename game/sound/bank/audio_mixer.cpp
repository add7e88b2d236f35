/*
 * Finds mixer groups by name, either through the registered loaders or in the list of a mixer
 * already at hand.
 */
#include "game/sound/bank/audio_mixer.h"

#include "game/sound/bank/loaders.h"
#include "game/sound/bank/sound_file_util.h"

namespace game::PVLibraryTarnSound {

Ref<AudioMixerGroup> FindMixerGroup(std::string_view mixerPath, std::string_view name) {
    // The cast gives null both when nothing was loaded and when the asset is of another kind.
    return dynamic_cast<AudioMixerGroup*>(Loaders::LoadSubAsset(mixerPath, name).get());
}

Ref<AudioMixerGroup> AudioMixerExtension::GetAudioMixerGroupByName(const AudioMixer& mixer,
                                                                   std::string_view name) {
    // If two groups share a name, the first wins.
    for (const Ref<AudioMixerGroup>& group : mixer.groups)
        if (group->name == name) return group;
    return nullptr;
}

Ref<AudioMixerGroup> AudioMixerExtension::GetAudioMixerMasterGroup(const AudioMixer& mixer) {
    return GetAudioMixerGroupByName(mixer, SoundFileUtil::masterGroupName);
}

}  // namespace game::PVLibraryTarnSound
