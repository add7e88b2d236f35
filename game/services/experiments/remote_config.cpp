#include "game/services/experiments/remote_config.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/storage/preferences.h"

namespace game {

using namespace engine;

namespace {

enum NewUser { Unknown, Existing, New };

}  // namespace

bool RemoteConfig::IsSDKReady() { return Preferences::Int(remoteConfigInitKey) == 1; }

void RemoteConfig::CheckNewUser() {
    const int known = Preferences::Int(newUserKey), installed = Preferences::Int("_SC_INSTALL");
    Log("RemoteConfig_NewUserKey:{}", known);
    Log("RemoteConfig_SC:{}", installed);
    if (known == Unknown) Preferences::Set(newUserKey, installed == 1 ? Existing : New);
}

bool RemoteConfig::IsNewUser() { return Preferences::Int(newUserKey) == New; }

std::optional<std::string> RemoteConfig::GetRemoteConfigValue(const std::string& key) {
    const std::string value = Preferences::Text(prefPrefix + key);
    if (value.empty()) {
        Log("RemoteConfig Tarn - Value Not Found : {}", key);
        return std::nullopt;
    }
    Log("RemoteConfig Tarn - Value Found : [{}, {}]", key, value);
    return value;
}

int RemoteConfig::GetRemoteConfigIntValue(const std::string& key) {
    Log("RemoteConfig Tarn - Get Remote Config Int Value : {}", key);
    return ReadNumber<int>(GetRemoteConfigValue(key).value_or("")).value_or(0);
}

float RemoteConfig::GetRemoteConfigFloatValue(const std::string& key) {
    Log("RemoteConfig Tarn - Get Remote Config Float Value + {}", key);
    return ReadNumber<float>(GetRemoteConfigValue(key).value_or("")).value_or(0);
}

std::string RemoteConfig::GetConfVersion() {
    if (!IsNewUser()) return "1103";
    const std::string unlocks = GetRemoteConfigValue(unlockSceneKey).value_or("");
    const int timer = GetRemoteConfigIntValue(interstitialTimerKey);
    Log("RemoteConfig_unlockSceneValue:{}", unlocks);
    Log("RemoteConfig_interstitialTimerValue:{}", timer);
    if (unlocks == "false" && timer == 90) return "1100";
    if (unlocks == "true" && timer == 90) return "1101";
    if (unlocks == "true" && timer == 60) return "1102";
    return "1103";
}

}  // namespace game
