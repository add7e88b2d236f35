/*
 * Builds the paths and names of the bank's files from text alone, without looking whether such a
 * file exists, so a result may already be taken. Folders start at the root path of the global
 * settings. New names come from counting up a number within the given name, and only the last
 * function repeats this until the name is free, among a mixer's groups.
 */
#include "game/sound/bank/sound_file_util.h"

#include <fmt/core.h>

#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"
#include "game/sound/bank/sound_global_setting.h"

namespace game::PVLibraryTarnSound {

// Joins without a separator, so the root path must bring its own "/" at the end. Without settings
// the path stays relative, such as "PVSound/Events/".
static std::string Below(std::string_view path) {
    const auto settings = SoundGlobalSetting::Instance();
    return (settings ? settings->rootPath : "") + std::string(path);
}

std::string SoundFileUtil::GetAudioClipFolder() { return Below(""); }
std::string SoundFileUtil::GetContainerFolder() { return Below("PVSound/Containers/"); }
std::string SoundFileUtil::GetEventFolder() { return Below("PVSound/Events/"); }
std::string SoundFileUtil::GetAudioMixerFolder() { return Below("PVSound/AudioMixers/"); }
std::string SoundFileUtil::SoundMixerPath() { return GetAudioMixerFolder() + "SoundMixer.mixer"; }
std::string SoundFileUtil::PVSoundResourecesPath() { return GetContainerFolder() + "PVSoundResources.asset"; }
std::string SoundFileUtil::TreeAssetPath() { return GetContainerFolder() + "TreeAsset.asset"; }
std::string SoundFileUtil::EventListAssetPath() { return GetContainerFolder() + "EventListAsset.asset"; }
std::string SoundFileUtil::MixerListAssetPath() { return GetContainerFolder() + "MixerListAsset.asset"; }

// The type's value is the index, so the array must keep the order of the enum. A value past the
// end gives an empty name.
std::string_view SoundFileUtil::GetContainerName(ContainerType type) {
    const auto index = static_cast<size_t>(type);
    return index < containerNameArray.size() ? containerNameArray[index] : "";
}

SoundFileUtil::PathAndName SoundFileUtil::GetContainerPath(ContainerType type, std::string_view name) {
    return GetContainerPath(GetContainerFolder(), name.empty() ? GetContainerName(type) : name);
}

SoundFileUtil::PathAndName SoundFileUtil::GetContainerPath(std::string_view folder, std::string_view name) {
    // For "Foo12" this is 3, so 12 is read and "Foo13" comes out. In a name of digits only, npos +
    // 1 wraps to 0 and the whole name is the number.
    const size_t digits = name.find_last_not_of("0123456789") + 1;
    const auto number = ReadNumber<int>(name.substr(digits));
    if (!number) return RecursionName(0, folder, name, assetSuffix);
    return RecursionName(*number + 1, folder, name.substr(0, digits), assetSuffix);
}

SoundFileUtil::PathAndName SoundFileUtil::RecursionName(int index, std::string_view folder,
                                                        std::string_view name, std::string_view suffix) {
    return {fmt::format("{}{}{}{}", folder, name, index, suffix), fmt::format("{}{}", name, index)};
}

SoundFileUtil::PathAndName SoundFileUtil::GetSoundEventPath(std::string_view name) {
    return GetContainerPath(GetEventFolder(), name.empty() ? SoundEventName : name);
}

SoundFileUtil::PathAndName SoundFileUtil::GetMixerPath(std::string_view name) {
    return RecursionName(0, SoundMixerPath(), name.empty() ? AudioMixerName : name, ".mixer");
}

std::string SoundFileUtil::GetNotRepeatingName(const std::string& name) {
    // Only the piece after the first underscore can be the number: "Drum_Kit" has "Kit" there and
    // becomes "Drum_Kit_0".
    const std::vector<std::string> parts = Split(name, "_");
    const auto number = parts.size() < 2 ? std::nullopt : ReadNumber<int>(parts[1]);
    if (!number) return name + "_0";
    return ReplaceAll(name, "_" + parts[1], fmt::format("_{}", *number + 1));
}

// A free name comes back unchanged; with "Drum" and "Drum_0" taken, two rounds lead to "Drum_1".
std::string SoundFileUtil::GetNoRepeatingName(std::string name, const AudioMixer& mixer) {
    while (AudioMixerExtension::GetAudioMixerGroupByName(mixer, name)) name = GetNotRepeatingName(name);
    return name;
}

}  // namespace game::PVLibraryTarnSound
