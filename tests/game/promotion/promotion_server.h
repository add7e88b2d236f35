// The servers that know other games, on this machine, and what they are asked.
#pragma once

#include <map>
#include <mutex>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "engine/base/value.h"
#include "game/bridge/server_addresses.h"
#include "game/promotion/promote_manager.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/game/online_game.h"

namespace game {

class PromotionServer : public OnlineGame {
 protected:
    static constexpr const char *icons = "/promote_app/more/icon_info/v1",
                                *adverts = "/promote_app/cross/ad_info/v1", *reports = "/v2/promo";

    PromotionServer() {
        host.answers[Action::_ACTION_RETSTR_GET_ANDROID_PACKAGENAME] = "org.example.kite";
        ServerAddresses::Instance().promotion = ServerAddresses::Instance().reports = server.url("");
        PromoteManager::OnRecordLogMsg = [this](const std::string& line) { log.push_back(line); };
    }
    ~PromotionServer() override {
        ServerAddresses::Instance().promotion = ServerAddresses::Instance().reports = "";
        PromoteManager::OnRecordLogMsg = nullptr;
    }

    // What the server says from now on; nothing but errors at other paths.
    void Answer(const std::string& path, WebServer::Answer answer) {
        std::scoped_lock lock(mutex_);
        answers_[path] = std::move(answer);
    }
    // What was sent to a path.
    std::vector<WebServer::Request> Sent(std::string_view path) {
        std::vector<WebServer::Request> all;
        for (const auto& request : server.requests())
            if (request.path == path) all.push_back(request);
        return all;
    }
    bool ComesTo(std::string_view path, size_t count = 1) {
        return Comes([&] { return Sent(path).size() >= count; });
    }

    // Two games; the picture of each has its own colour.
    std::string TwoGames() const {
        return fmt::format(
            R"({{"act": 1, "msg": "", "data": {{"appInfo": [
                {{"markType": "ad", "roundAngle": 20, "highIconUrl": "{0}", "lowIconUrl": "{0}",
                  "appLaunchUrl": "https://example.org/1", "appName": "Boats"}},
                {{"markType": "", "roundAngle": 20, "highIconUrl": "{1}", "lowIconUrl": "{1}",
                  "appLaunchUrl": "https://example.org/2", "appName": "Trains"}}]}}}})",
            server.url("/red/icon.png"), server.url("/blue/icon.png"));
    }
    static std::string Advert(const std::string& type, const std::string& materials) {
        return fmt::format(
            R"({{"act": 1, "data": {{"appLink": "https://example.org/3", "appName": "Kites", "appId": "org.kites",
                "materialType": "{}", "materials": {}, "linkType": "", "appLaunchUrl": "",
                "videoJumpDelay": 2.5, "isVideoSkip": true}}}})",
            type, materials);
    }

    static void Report(const std::string& game) {
        PromoteManager::Instance()->ReportAd(game, "show", "a+++b", "inner", "inter", "inner");
    }

    // Guards the answers.
    std::mutex mutex_;
    std::map<std::string, WebServer::Answer, std::less<>> answers_ = {
        {"/red/icon.png", {.body = Picture(65, 65, {255, 0, 0, 255}).EncodePng()}},
        {"/blue/icon.png", {.body = Picture(65, 65, {0, 0, 255, 255}).EncodePng()}}};

    // Every line of the promotion's own log.
    std::vector<std::string> log;
    WebServer server{[this](const WebServer::Request& request) -> WebServer::Answer {
        std::scoped_lock lock(mutex_);
        const auto answer = answers_.find(request.path);
        return answer == answers_.end() ? WebServer::Answer{.status = 404, .body = "no"} : answer->second;
    }};
};

}  // namespace game
