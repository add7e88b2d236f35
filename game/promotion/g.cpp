/*
 * Builds the addresses that the promotion uses and judges how old a kept picture may be. Each
 * server address is put together anew at every call from the current ServerAddresses, so nothing
 * here has to be refreshed when those change.
 */
#include "game/promotion/g.h"

#include <chrono>
#include <filesystem>

#include "engine/base/utf8.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/server_addresses.h"
#include "game/panels/g.h"

namespace game::MoreGame {

std::string G::BASE_PROMOTE_URL() { return Server(ServerAddresses::Instance().promotion, "/promote_app"); }
std::string G::AD_URL_INTERSITIAL() {
    return Server(ServerAddresses::Instance().promotion, "/promote_app/cross/ad_info/v1");
}
std::string G::AD_ICON_ENTRY_URL() {
    return Server(ServerAddresses::Instance().promotion, "/promote_app/more/icon_info/v1");
}
std::string G::REPORT_BASE_URL() { return Server(ServerAddresses::Instance().reports, "/v2"); }
std::string G::REPORT_URL_AD() { return Server(ServerAddresses::Instance().reports, "/v2/promo"); }
std::string G::BASE_URL() { return Server(ServerAddresses::Instance().management, "/moregame_manage"); }
std::string G::AD_URL_MANAGE_INFO() {
    return Server(ServerAddresses::Instance().management, "/moregame_manage/app/an/ad_manage_info/v0827");
}

std::string G::DEFAULT_URL_IOS() { return ServerAddresses::Instance().storeIOS; }
std::string G::DEFAULT_URL_IOS_EDU() { return ServerAddresses::Instance().storeIOSEducation; }
std::string G::DEFAULT_URL_ANDROID() {
    PVNative& native = PVNative::Instance();
    // The channel is compared in lower case, so "Google" and "google" both get the web address of
    // the store. Other channels get a market link with this game's own bundle, which a store app
    // on the device can open.
    if (Lower(native.GetChannelName()) == "google") return ServerAddresses::Instance().storeAndroid;
    return "market://details?id=" + native.GetAppBundleID();
}

// A file that is missing or can't be read counts as not valid. The error code keeps
// last_write_time from throwing, and it is tested before the time is used, which means nothing
// after a failure. With 24 hours allowed, a file written 23 hours ago is valid and one of 25 hours
// isn't.
bool G::IsCacheValid(const std::string& path) {
    std::error_code error;
    const auto written = std::filesystem::last_write_time(path, error);
    return !error &&
           std::filesystem::file_time_type::clock::now() - written <= std::chrono::hours(CACHE_DATA_HOURS);
}

std::string G::GetDateString() { return Shell::G::GetDateString(); }

}  // namespace game::MoreGame
