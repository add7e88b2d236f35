// What the promotion of the makers' other games has agreed on with its servers.
#pragma once

#include <string>

#include "engine/motion/routine.h"

namespace game::MoreGame {

using namespace engine;

class G {
 public:
    // --- The words of reports

    static constexpr const char* AD_ACTION_GET = "get";
    static constexpr const char* AD_ACTION_BUFFER = "buffer";
    static constexpr const char* AD_ACTION_SHOW = "show";
    static constexpr const char* AD_ACTION_CLICK = "click";
    static constexpr const char* AD_ACTION_INSTALL = "install";

    static constexpr const char* GAME_ACTION_LAUNCH = "launch";
    static constexpr const char* GAME_ACTION_INSTALL = "install";
    static constexpr const char* GAME_ACTION_ACTIVE = "active";
    static constexpr const char* GAME_ACTION_SESSION_IN = "sessionIn";
    static constexpr const char* GAME_ACTION_SESSION_OUT = "sessionOut";

    static constexpr const char* AD_SOURCE_INNER = "inner";
    static constexpr const char* AD_SOURCE_OUTER = "outer";
    static constexpr const char* AD_SOURCE_MOREGAME = "moregame";

    static constexpr const char* AD_SHOW_TYPE_SPLASH = "splash";
    static constexpr const char* AD_SHOW_TYPE_BANNER = "banner";
    static constexpr const char* AD_SHOW_TYPE_INTER = "inter";
    static constexpr const char* AD_SHOW_TYPE_VIDEO = "video";
    static constexpr const char* AD_SHOW_TYPE_FLOAT = "float";
    static constexpr const char* AD_SHOW_TYPE_MOREGAME_BUTTON_MAIN_ENTRY = "moregame_butt_main_entry";
    static constexpr const char* AD_SHOW_TYPE_MOREGAME_BUTTON_GAME_OWN = "moregame_butt_game_own";
    static constexpr const char* AD_SHOW_TYPE_MOREGAME_PROMOTION = "moregame_promotion";

    // --- Addresses; empty while the settings name no server

    static std::string BASE_PROMOTE_URL();
    static std::string AD_URL_INTERSITIAL();
    static std::string AD_ICON_ENTRY_URL();
    static std::string REPORT_BASE_URL();
    static std::string REPORT_URL_AD();
    static std::string BASE_URL();
    static std::string AD_URL_MANAGE_INFO();

    // The makers' own pages in the stores.
    static std::string DEFAULT_URL_IOS();
    static std::string DEFAULT_URL_IOS_EDU();
    static std::string DEFAULT_URL_ANDROID();

    // --- Times

    static constexpr Seconds FiveSeconds{5}, TenSeconds{10};
    // How old a kept picture may be.
    static constexpr int CACHE_DATA_HOURS = 24;
    static bool IsCacheValid(const std::string& path);
    // Today, like "2024-3-5".
    static std::string GetDateString();
};

// Panels know it by this name.
using C = G;

}  // namespace game::MoreGame
