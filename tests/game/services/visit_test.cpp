// What the game tells others while a child visits all pages: nothing, until it knows whom.
#include <cstdlib>
#include <filesystem>

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/network/reachability.h"
#include "engine/network/web_request.h"
#include "engine/screen/picture.h"
#include "game/foundation/crypt_utils.h"
#include "tests/engine/app/program.h"
#include "tests/engine/network/web_server.h"
#include "tests/game/painting_page.h"

namespace game {

using namespace engine;
using testing::AllOf;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::SizeIs;

namespace {

// All rooms, the painting page, the town and the first page. Do their buttons lead to other games?
std::string AllPages(bool hasGames) {
    return std::string(toPaintingPage) + fmt::format(R"(
expect {0} MoreGame
tap Home
wait for WandMat 40
expect {0} MoreGame
wait for Home 10
tap Home
wait for Garden 20
wait 9
tap Garden
wait for Seagull 20
wait for Home 10
tap Home
wait for Party 20
wait 2
tap Party
wait for Stage_P005 20
wait for Home 10
tap Home
wait for Party 20
wait 2
tap PetRoom
wait for Slide 20
wait for Home 10
tap Home
wait for Party 20
wait 2
tap Magic
wait for Pot 20
wait for Home 10
tap Home
wait for Party 20
wait 2
tap Home
wait for StartBtn 20
wait 12
expect {0} MoreGameBig
)",
                                                     hasGames ? "object" : "no object");
}

class Visit : public Program {
 protected:
    Visit() { size = "960x540"; }

    // All servers that the game can speak with, in one. Told to be down, it answers only with errors.
    std::atomic<bool> isDown = false;
    WebServer server{[this](const WebServer::Request& request) -> WebServer::Answer {
        if (isDown) return {.status = 503};
        if (request.path == "/cn") return {.body = "1"};
        if (request.path == "/icon.png") return {.body = Picture(128, 128, {255, 0, 0, 255}).EncodePng()};
        if (request.path == "/promote_app/more/icon_info/v1")
            return {.body = fmt::format(R"({{"act": 1, "data": {{"appInfo": [{{"roundAngle": 20,
                        "highIconUrl": "{0}", "lowIconUrl": "{0}", "appLaunchUrl": "https://example.org"}}]}}}})",
                                        server.url("/icon.png"))};
        return {.body = "{}"};
    }};

    // The game beside a package that has addresses, and every log on.
    void KnowAddresses() {
        std::filesystem::copy_file(program, place.path / "kite-tale");
        program = place.path / "kite-tale";
        std::filesystem::copy(getenv("KITE_PACKAGE_DIR"), place.path / "package",
                              std::filesystem::copy_options::recursive);
        const auto change = [&](const std::string& file, const Value::Record& members) {
            Value settings = ReadJson(ReadFile(place.path / "package" / file).value());
            for (const auto& [name, value] : members) settings[name] = value;
            place.Put("package/" + file, WriteJson(settings));
        };
        change("ServerAddresses.settings",
               {{"promotion", server.url("")}, {"reports", server.url("")}, {"regionCheck", server.url("")}});
        change("SablecrestSetting.settings", {{"appID", "kite"},
                                              {"appKey", "secret"},
                                              {"sablecrestUrlPrefix", server.url("/v1/track/")},
                                              {"domesticActiveUrl", server.url("/installs.do/sable/")},
                                              {"logEnable", true}});
        change("SettingAsset.settings", {{"IsLogEnabled", true}});
    }

    // What the statistics were told, and by whom. Fails when a message is not signed.
    std::vector<std::string> Events() {
        std::vector<std::string> events;
        for (const auto& request : server.requests()) {
            if (request.path != "/v1/track/kite") continue;
            EXPECT_TRUE(request.Has("sign: " + Lower(PAVEN::CryptUtils::Md5(request.body + "secret"))));
            const Value message = ReadJson(request.body);
            device = message["$uid"].asText();
            for (const Value& event : message["$events"].asList())
                events.push_back(event["$action"].asText());
        }
        return events;
    }
    std::string device;
};

}  // namespace

TEST_F(Visit, TellsNobodyWithoutAnAddress) {
    // Whatever is asked for comes by here.
    for (const char* name : {"http_proxy", "https_proxy"}) setenv(name, server.url("").c_str(), true);
    setenv("no_proxy", "", true);
    const Ended ended = Play(AllPages(false));
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_THAT(server.requests(), IsEmpty());

    WebRequest({.url = "https://example.org/", .timeout = 10}).Wait();
    EXPECT_THAT(server.requests(), SizeIs(1)) << "otherwise this test sees nothing";
    for (const char* name : {"http_proxy", "https_proxy"}) unsetenv(name);
}

TEST_F(Visit, TellsWhomItKnows) {
    if (!IsNetworkReachable()) GTEST_SKIP() << "this machine has no network";
    KnowAddresses();
    place.Put("visit.txt", AllPages(true));
    const std::string options = "--channel GOOGLE_PLAY --script visit.txt";
    const Ended ended = Run(options);
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_THAT(Events(), IsSupersetOf({"$install", "$login", "enter", "leave"}));
    std::string asked;
    for (const auto& request : server.requests()) asked += request.path + "\n";
    EXPECT_THAT(asked, AllOf(HasSubstr("/cn\n"), HasSubstr("/installs.do/sable/kite?id=")));
    ASSERT_THAT(device, Not(IsEmpty()));
    EXPECT_THAT(ended.output, AllOf(HasSubstr("[Sablecrest]"), Not(HasSubstr(device))));
}

TEST_F(Visit, ButtonsLeadToOtherGamesWhereAServerNamesSome) {
    if (!IsNetworkReachable()) GTEST_SKIP() << "this machine has no network";
    // From the bedroom to the map. The first page was there before the list.
    const auto visit = [](std::string_view expect) {
        return fmt::format(
            "wait for StartBtn 20\nwait 5\ntap StartBtn\nwait for WandMat 20\nwait 3\n{0} MoreGame\n"
            "tap Home\nwait for Garden 20\nwait 9\n{0} MoreGameBig\n",
            expect);
    };
    Ended ended = Play(visit("expect no object"));
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    KnowAddresses();
    place.Put("visit.txt", visit("tap"));
    ended = Run("--data other --script visit.txt");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(Visit, WhatDidNotArriveComesTheNextTime) {
    if (!IsNetworkReachable()) GTEST_SKIP() << "this machine has no network";
    KnowAddresses();
    isDown = true;
    place.Put("first.txt", "wait for StartBtn 20\nwait 20\ndie\n");
    EXPECT_EQ(Run("--script first.txt").code, 137);
    const size_t refused = Events().size();
    EXPECT_GT(refused, 0);

    isDown = false;
    place.Put("second.txt", "wait for StartBtn 20\nwait 20\n");
    const Ended ended = Run("--script second.txt");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    std::vector<std::string> events = Events();
    events.erase(events.begin(), events.begin() + static_cast<ptrdiff_t>(refused));
    EXPECT_EQ(std::ranges::count(events, "$install"), 1);
    EXPECT_THAT(ended.output, Not(HasSubstr(device)));
}

}  // namespace game
