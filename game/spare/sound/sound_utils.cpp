/*
 * Finds a sound's row in the table by its key and loads the matching clip. SoundGatherInfoConfig
 * turns its lists into dictionaries, from sound key to entry and from language to paths, and this
 * has to happen before a key can be found. PlaySound, PlayVoice and PlayBGM all go through
 * LoadAudioPromise, which keeps each loaded clip in its entry for the next time.
 */
#include "game/spare/sound/sound_utils.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/data/config_table.h"
#include "game/data/resources_manager.h"
#include "game/foundation/setting_asset.h"

namespace game {

using PVLibraryTarnAssetBundle::ResourcesManager;

SETTINGS(SoundGatherInfoConfig);

namespace {

constexpr std::string_view gatherTag = "[SoundGatherInfoConfig]", tag = "[SoundUtil]";

// Null, when the table has none of that key.
std::optional<SoundBaseInfo> InfoOf(std::string_view key) {
    const auto row = SoundTemplateByte::Instance()->Tem(key);
    if (!row) return std::nullopt;
    return SoundBaseInfo{.Key = row->key,
                         .Category = row->Type,
                         .Name = row->Name,
                         .PlayMode = row->PlayMode,
                         .Delay = row->Delay,
                         .IsLoop = row->IsLoop,
                         .MutexSoundID = row->Mutex,
                         .MutexAndStopSoundID = row->MutexAndStopSoundID,
                         .Volume = row->Volume};
}

}  // namespace

// --- Where the clips lie

Ref<SoundGatherInfoConfig> SoundGatherInfoConfig::Instance() {
    static Ref<SoundGatherInfoConfig> instance;
    // Tried again at the next call if loading failed, as the reference is then still null.
    if (!instance) instance = Resources::Load<SoundGatherInfoConfig>("SoundGatherInfoConfig");
    if (!instance) LogError("{}Load SoundGatherInfoConfig failed", gatherTag);
    return instance;
}

Ref<SoundGatherInfoConfig> SoundGatherInfoConfig::Initialize() {
    const Ref<SoundGatherInfoConfig> config = Instance();
    if (config) config->GatherAudioClipInfosInRuntime();
    return config;
}

void SoundGatherInfoConfig::GatherAudioClipInfosInRuntime() {
    if (gatherList.empty()) return LogError("{}No gather info in runtime", gatherTag);
    // Loaded clips are kept in these entries, so gathering again drops them. With an empty list
    // the method has already returned, and the old entries stay.
    gatherDic.clear();
    // Works on a copy, so the dictionary built here doesn't end up in gatherList.
    for (SoundGatherInfo info : gatherList) {
        info.pathsDic.clear();
        for (const LanguageInfo& each : info.pathsList) info.pathsDic.emplace(each.language, each.paths);
        // The first entry wins when a key comes twice, as emplace doesn't replace.
        gatherDic.emplace(info.key, std::move(info));
    }
}

std::string SoundGatherInfoConfig::GetLoadPath(const SoundGatherInfo& info) {
    if (info.pathsDic.empty()) {
        LogError("{} {} pathsDic is empty", gatherTag, info.key);
        return "";
    }
    auto paths = info.pathsDic.find(SettingReader::ScriptableObject()->Language);
    // English stands in for a language that has no entry. A language whose entry holds no paths
    // does not fall back and gives an empty path.
    if (paths == info.pathsDic.end()) paths = info.pathsDic.find(PVLanguage::English);
    return paths == info.pathsDic.end() || paths->second.empty() ? "" : Random::Pick(paths->second);
}

// --- Sounds by their keys

void SoundUtils::Initialize() {
    // A static local is set up once, so further calls don't gather again.
    static const Ref<SoundGatherInfoConfig> gathered = SoundGatherInfoConfig::Initialize();
}

void SoundUtils::PlaySound(std::string_view key, bool isLoop, float delay) {
    std::optional<SoundBaseInfo> info = InfoOf(key);
    if (!info) return;
    // A voice keeps the loop and delay of its table row; for other sounds the arguments replace
    // them below. VOList takes each voice key once.
    if (info->Category == "VO") {
        if (std::ranges::find(VOList, key) == VOList.end()) VOList.emplace_back(key);
        return PlayVoice(key, *info);
    }
    info->IsLoop = isLoop;
    info->Delay = delay;
    LoadAudioPromise(*info);
}

void SoundUtils::PlayVoice(std::string_view soundKey, const SoundBaseInfo& soundTemplate, float minInterval) {
    if (minInterval >= 0.01f) return;
    s_playingVoice = soundKey;
    LoadAudioPromise(soundTemplate);
}

void SoundUtils::PlayBGM(std::string_view key) {
    if (const std::optional<SoundBaseInfo> info = InfoOf(key)) LoadAudioPromise(*info);
}

Promise<Ref<SoundClip>> SoundUtils::LoadAudioPromise(const SoundBaseInfo& info) {
    // Captures by reference, info included, so this function must run before LoadAudioPromise
    // returns.
    return Promise<Ref<SoundClip>>([&](auto resolve, auto reject) {
        const std::string sound = fmt::format("[Key: {} Name:{}]", info.Key, info.Name);
        Log("{}Want to play {}", tag, sound);
        const Ref<SoundGatherInfoConfig> config = SoundGatherInfoConfig::Instance();
        if (!config) return;
        const auto found = config->gatherDic.find(info.Key);
        if (found == config->gatherDic.end())
            return LogError("{}Not find key {} in gatherDic", tag, info.Key);
        // A clip from an earlier load is handed on at once, without choosing a path again. So a
        // key keeps its first clip, even if there are several paths or the language changes.
        if (found->second.audioClip) {
            Log("{}Play {} use cache", tag, sound);
            return resolve(found->second.audioClip);
        }
        const std::string path = SoundGatherInfoConfig::GetLoadPath(found->second);
        Log("{}Load audio clip {} from path: {}", tag, sound, path);
        // This part runs later, so it captures copies of info, config and sound instead of
        // references. A failed load goes straight to reject.
        ResourcesManager::LoadPromise<SoundClip>(path).Then(
            [=](Ref<SoundClip> clip) {
                Log("{}Play {} after loaded", tag, sound);
                // Looks the entry up anew, because gathering may have rebuilt the dictionary
                // during the load and made the old iterator invalid. The key must still be there.
                config->gatherDic.find(info.Key)->second.audioClip = clip;
                resolve(clip);
            },
            reject);
    });
}

}  // namespace game
