// The statistics of a game whose settings name a server on this machine, and what arrives there.
#pragma once

#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/network/reachability.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/crypt_utils.h"
#include "game/services/analytics/broken_network_log.h"
#include "game/services/analytics/sablecrest_setting_asset.h"
#include "game/services/ktasc_helper.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"

namespace game {

class StatisticsServer : public testing::Test {
 protected:
    using Action = PAVEN::PVNativeAction;

    StatisticsServer() {
        DataFolder::Open(place.path / "data");
        host.answers = {{Action::ACTION_RETSTR_GET_IDFA_ORIGINAL, "c0ffee-1"},
                        {Action::_ACTION_RETSTR_MAX_SDK_INITED, "1"},
                        {Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME, "A shop & more"},
                        {Action::_ACTION_RETSTR_GET_DEVICE_OS_FULLNAME, "Android 14"},
                        {Action::_ACTION_RETSTR_GET_QUILLSTAT_STYLE_DEVICE, "A tablet"}};
        settings.appID = "kite";
        settings.appKey = "secret";
        settings.sablecrestUrlPrefix = server.url("/v1/track/");
        settings.domesticActiveUrl = server.url("/installs.do/sable/");
        settings.logEnable = true;
        IsNetworkReachable(true);
        Clock::Step(1 / 60.0);
        Begin();
    }
    ~StatisticsServer() override {
        End();
        world::Reset();
        Initializer::InitLoader();
        Preferences::Open("");
        Clock::Step(0);
        IsNetworkReachable(std::nullopt);
    }

    // The game is opened, and closed.
    void Begin() const {
        world::Reset();
        Initializer::InitLoader();
        Preferences::Open(place.path / "data/preferences.json");
    }
    static void End() {
        world::Quit();
        Preferences::Save();
    }
    static KTASCHelper& Allow() {
        const Ref<KTASCHelper> helper = KTASCHelper::Instance();
        helper->Initialize([] { return "P003"; }, [](const std::string&) { return 0; }, [] { return true; });
        return *helper;
    }

    static void Pass(double seconds) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0; frames--) RunFrame();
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

    TemporaryFolder place;
    ScriptedHost host;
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
