/*
 * Works out from the settings where a web build finds its files, which host to ping and which
 * channel entry applies. ResLoadFrom picks the kind of source, while DeployTarget selects the
 * channel and changes the address for InstantGame. Nothing is cached here, so a change to the
 * fields shows in the next call.
 */
#include "game/foundation/setting_asset.h"

#include <algorithm>
#include <filesystem>

#include <fmt/core.h>

namespace game {

SETTINGS(SettingAsset);

const H5ChannelAds* SettingAsset::GetCurrent() const {
    // The first entry of that type wins. The pointer leads into channels, so it holds only until
    // that list changes.
    const auto found = std::ranges::find(channels, DeployTarget, &H5ChannelAds::channelType);
    if (found != channels.end()) return &*found;
    LogError("No channel info set for current deploy target");
    return nullptr;
}

std::string SettingAsset::GetBaseUrl() const {
    const bool isInstant = DeployTarget == DeployTargetEnum::InstantGame;
    if (ResLoadFrom == WebResLoadFrom::LocalStreamingAssets) {
        const std::string data = std::filesystem::absolute(Resources::folder());
        return "file:///" + data + (isInstant ? "/../CustomCloudAssets/" : "/");
    }
    const bool isCdn = ResLoadFrom == WebResLoadFrom::CDNServer;
    if (isCdn && isInstant) return InstantGameCDN + "/CUS%252F";
    return fmt::format("{}/{}/{}/", isCdn ? CDNBaseUrl : LocalBaseUrl, RootFolder, BuildTime);
}

// "files.example" of "https://files.example:8080/games".
static std::string HostOf(std::string_view url) {
    if (const size_t scheme = url.find("://"); scheme != url.npos) url.remove_prefix(scheme + 3);
    // A bare host has neither mark: npos then takes all that is left.
    return std::string(url.substr(0, url.find_first_of(":/")));
}

std::string SettingAsset::PingUrl() const {
    switch (ResLoadFrom) {
        case WebResLoadFrom::LocalStreamingAssets:
            return "127.0.0.1";
        case WebResLoadFrom::LocalServer:
            return HostOf(LocalBaseUrl);
        case WebResLoadFrom::CDNServer:
            return HostOf(CDNBaseUrl);
    }
    return "";
}

std::string SettingAsset::GetCopyRightString() const {
    return fmt::format("{} {} {}\n{} {} {}", code6, code3, code2, code1, code4, code5);
}

}  // namespace game
