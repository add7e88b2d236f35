// Values that somebody outside the game sets, to try how it is played with them. Nobody does yet.
#pragma once

#include <optional>
#include <string>

namespace game {

class RemoteConfig {
 public:
    static constexpr const char* prefPrefix = "rmtcfg_";
    static constexpr const char* remoteConfigInitKey = "rmtcfg_inited";
    static constexpr const char* unlockSceneKey = "unlock_scene";
    static constexpr const char* interstitialTimerKey = "interstitial_timer";
    static constexpr const char* newUserKey = "rmfcfg_newuser";

    // Are there any values?
    static bool IsSDKReady();
    // Finds out, once for all, whether the player is new.
    static void CheckNewUser();
    static bool IsNewUser();

    static std::optional<std::string> GetRemoteConfigValue(const std::string& key);
    // 0 when there is none, or no number.
    static int GetRemoteConfigIntValue(const std::string& key);
    static float GetRemoteConfigFloatValue(const std::string& key);

    // What the statistics call the players with these values.
    static std::string GetConfVersion();
};

}  // namespace game
