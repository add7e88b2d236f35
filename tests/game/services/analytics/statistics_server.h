// The statistics of a game whose settings name a server on this machine, and what arrives there.
#pragma once

#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "game/foundation/crypt_utils.h"
#include "game/services/analytics/broken_network_log.h"
#include "game/services/analytics/sablecrest_setting_asset.h"
#include "game/services/ktasc_helper.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/game/online_game.h"

namespace game {

class StatisticsServer : public OnlineGame {
 protected:
    StatisticsServer() {
        host.answers.insert({{Action::_ACTION_RETSTR_MAX_SDK_INITED, "1"},
                             {Action::_ACTION_RETSTR_GET_DEVICE_OS_FULLNAME, "Android 14"},
                             {Action::_ACTION_RETSTR_GET_QUILLSTAT_STYLE_DEVICE, "A tablet"}});
        settings.appID = "kite";
        settings.appKey = "secret";
        settings.sablecrestUrlPrefix = server.url("/v1/track/");
        settings.domesticActiveUrl = server.url("/installs.do/sable/");
        settings.logEnable = true;
    }

    static KTASCHelper& Allow() {
        const Ref<KTASCHelper> helper = KTASCHelper::Instance();
        helper->Initialize([] { return "P003"; }, [](const std::string&) { return 0; }, [] { return true; });
        return *helper;
    }

    // All events that came, as "name v1 v2"; those of refused messages too. Fails when one is not signed.
    std::vector<std::string> Events() {
        std::vector<std::string> all;
        for (const auto& request : server.requests()) {
            if (request.path != "/v1/track/kite") continue;
            EXPECT_TRUE(request.Has("sign: " + Lower(PAVEN::CryptUtils::Md5(request.body + "secret"))));
            const Value message = ReadJson(request.body);
            for (const Value& event : message["$events"].asList()) {
                all.push_back(event["$action"].asText());
                for (int i = 1; !event[fmt::format("v{}", i)].isNothing(); i++)
                    all.back() += " " + event[fmt::format("v{}", i)].asText();
            }
        }
        return all;
    }

    // What waits on the disk.
    static std::string Saved() {
        return ReadFile(Sablecrest::BrokenNetworkLog::SaveFilePath()).value_or("none");
    }

    std::atomic<int> status = 200;
    // Does it never end its answers?
    std::atomic<bool> isSilent = false;
    std::string answer = R"({"errorCode":0})";
    WebServer server{[this](const WebServer::Request&) -> WebServer::Answer {
        return {.status = status, .body = answer, .until = isSilent ? &WebServer::never : nullptr};
    }};
    Sablecrest::SablecrestSettingAsset& settings = Settings();

 private:
    // Read once for all tests, like in the game.
    static Sablecrest::SablecrestSettingAsset& Settings() {
        const TemporaryFolder package;
        package.Put("SablecrestSetting.settings", "{}");
        Resources::Open(package.path);
        return *Sablecrest::SablecrestSettingAsset::Instance();
    }
};

}  // namespace game
