// The older way to name sounds: by keys of the table of sounds, whose clips a settings file lists for each
// language. It loads them, but plays nothing.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/sound_clip.h"
#include "engine/base/promise.h"
#include "engine/scene/settings.h"
#include "game/bridge/pv_language.h"
#include "game/spare/foundation/sound_base_info.h"

namespace game {

using namespace engine;

struct LanguageInfo {
    PVLanguage language = PVLanguage::English;
    std::vector<std::string> paths;

    FIELDS(language, paths)
};

struct SoundGatherInfo {
    std::string key;
    std::vector<LanguageInfo> pathsList;
    // The same by language; the first entry of each counts.
    std::map<PVLanguage, std::vector<std::string>> pathsDic;
    Ref<SoundClip> audioClip;

    FIELDS(key, pathsList)
};

class SoundGatherInfoConfig final : public Asset {
 public:
    static constexpr std::string_view AudioFolderName = "audio";

    std::vector<SoundGatherInfo> gatherList;
    std::map<std::string, SoundGatherInfo, std::less<>> gatherDic;

    FIELDS(gatherList)

    // Null, with a log line, when the package has none.
    static Ref<SoundGatherInfoConfig> Instance();
    // Looks through the list, and answers the one there is.
    static Ref<SoundGatherInfoConfig> Initialize();
    void GatherAudioClipInfosInRuntime();
    // One of the clips for the language of the game, or else of the English ones.
    static std::string GetLoadPath(const SoundGatherInfo& info);
};

class SoundUtils {
 public:
    static void Initialize();
    static void PlaySound(std::string_view key, bool isLoop = false, float delay = 0);
    static void PlayVoice(std::string_view soundKey, const SoundBaseInfo& soundTemplate,
                          float minInterval = 0);
    static void PlayBGM(std::string_view key);
    static void StopAllVO() { VOList.clear(); }

    // Settles when the clip is there, and never for a key that the settings don't know.
    static Promise<Ref<SoundClip>> LoadAudioPromise(const SoundBaseInfo& info);

 private:
    static inline std::string s_playingVoice;
    static inline std::vector<std::string> VOList;
};

}  // namespace game
