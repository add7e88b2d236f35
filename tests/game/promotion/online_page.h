// A page that popups can lie on, and a server on this machine that knows other games.
#pragma once

#include <map>
#include <string>

#include "engine/network/reachability.h"
#include "engine/screen/picture.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/bridge/server_addresses.h"
#include "game/foundation/singletons.h"
#include "game/panels/i18n.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/popup_page.h"

namespace game {

class OnlinePage : public PopupPage {
 protected:
    static constexpr const char *icons = "/promote_app/more/icon_info/v1",
                                *adverts = "/promote_app/cross/ad_info/v1";

    OnlinePage() {
        DataFolder::Open(place.path);
        Preferences::Open(place.path / "preferences.json");
        Initializer::InitLoader();
        IsNetworkReachable(true);
        ServerAddresses::Instance().promotion = ServerAddresses::Instance().reports = server.url("");
    }
    ~OnlinePage() override {
        ServerAddresses::Instance().promotion = ServerAddresses::Instance().reports = "";
        world::Reset();
        Initializer::InitLoader();
        Preferences::Open("");
        IsNetworkReachable(std::nullopt);
        I18N::targetLang(PVLanguage::English);
    }

    TemporaryFolder place;
    ScriptedHost host;
    // What the server says, by path; filled in before anybody asks.
    std::map<std::string, std::string> answers{
        {"/picture.png", Picture(160, 90, {255, 0, 0, 255}).EncodePng()}, {"/film.mp4", "a film, or so"}};
    WebServer server{[this](const WebServer::Request& request) -> WebServer::Answer {
        const auto answer = answers.find(request.path.substr(0, request.path.find('?')));
        return {.body = answer == answers.end() ? R"({"act":0,"msg":""})" : answer->second};
    }};
};

}  // namespace game
