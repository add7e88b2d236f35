/*
 * Follows events from Track to the requests that reach a web server on this machine, and through
 * what can go wrong on the way: a server that fails or stays silent, no network, no address, no
 * id, or a game that closes. Events gather in the queue of the helper until Allow lets it send,
 * and messages that did not arrive wait in a file. So tests of sending look at Events and Saved,
 * while tests of the events themselves never call Allow and read the queue. Time is moved by hand.
 */
#include "game/services/analytics/helper_base.h"

#include <ctime>

#include "engine/base/log.h"
#include "game/services/analytics/sablecrest_helper.h"
#include "tests/game/services/analytics/statistics_server.h"

using namespace game;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

class HelperTest : public StatisticsServer {
 protected:
    ~HelperTest() override {
        // The time zone belongs to the whole process. tzset makes the C library notice that the
        // variable is gone.
        unsetenv("TZ");
        tzset();
    }

    // Goes to that time of the day, in the time zone of the test.
    static void GoTo(int hour, int minute, int second) {
        const std::time_t now = std::chrono::system_clock::to_time_t(Clock::Date());
        std::tm time = *std::localtime(&now);
        const int wanted = hour * 3600 + minute * 60 + second;
        const int is = time.tm_hour * 3600 + time.tm_min * 60 + time.tm_sec;
        // The result is from 0 to 86399, so a time that has passed today means tomorrow's. From
        // 13:00 to 12:00 it is -3600 + 86400 = 82800 seconds.
        Jump((wanted - is + 86400) % 86400);
    }
    static void Jump(double seconds) {
        if (seconds <= 0) return;
        // All the time passes in a single step of the clock. The usual step is put back
        // afterwards, or each later frame would be just as long.
        Clock::Step(seconds);
        Clock::BeginFrame();
        Clock::Step(1 / 60.0);
    }
    static void Pause(bool paused) { world::TellPause(paused); }
};

}  // namespace

TEST_F(HelperTest, WhatHappensArrivesSignedAndInOrder) {
    // In this notation the offset counts westwards, so 3:30 is the GMT-03:30 expected in the
    // message below.
    setenv("TZ", "XYZ3:30", 1);
    KTASCHelper::Track("enter", {"P003"});
    // One parameter of each kind: text, a fraction, a whole number, nothing, and the separator of
    // the file. Nothing arrives as an empty text, hence the two spaces below.
    KTASCHelper::Track("leave", {"P003", 12.5, 3, Value(), "#SCJsonSplit#"});
    Pass(3);
    EXPECT_TRUE(server.requests().empty()) << "the game has not allowed it yet";

    Allow();
    ASSERT_TRUE(Comes([&] { return server.requests().size() == 2; }));
    EXPECT_THAT(Events(), ElementsAre(StartsWith("$install A tablet Android 14 0 XYZ"), "enter P003",
                                      "leave P003 12.5 3  #SCJsonSplit#"));

    std::vector<WebServer::Request> requests = server.requests();
    // The notice of the install and the first message may arrive in either order.
    if (requests[0].path == "/v1/track/kite") std::swap(requests[0], requests[1]);
    const std::string query =
        "kite?id=c0ffee-1&network=A%20shop%20%26%20more&country=CN&deviceName=A%20tablet&osName=android&"
        "osVersion=14";
    EXPECT_EQ(requests[0].path, "/installs.do/sable/" + query);
    // The signature is made from the query with the key behind it, so the order and the escapes of
    // the query have to match to the letter.
    EXPECT_TRUE(requests[0].Has("sign: " + Lower(PAVEN::CryptUtils::Md5(query + "secret"))));

    const std::string& body = requests[1].body;
    EXPECT_THAT(body,
                StartsWith(R"({"$uid":"c0ffee-1","$client":"Android","$timezone":"GMT-03:30","$events":[)"
                           R"({"$action":"$install","$time":)"));
    EXPECT_THAT(
        body,
        HasSubstr(R"("$app_version":"1.0.0","$conf_version":"1000","v1":"P003","scene":"P003","level":0})"));
    EXPECT_THAT(body, HasSubstr(R"("$props":{"$os":")"));
    // Events has read the same text back above, so it is written differently in the message and
    // not left out.
    EXPECT_THAT(body, Not(HasSubstr("#SCJsonSplit#"))) << "it would fall apart in the file of what waits";

    // Each of these two goes out as a message of its own, which takes the count from 2 to 4.
    KTASCHelper::Instance()->TrackJust("now");
    KTASCHelper::Instance()->TrackPayEvent("1", "EUR", "2", "kite", "tail");
    ASSERT_TRUE(Comes([&] { return server.requests().size() == 4; }));
    EXPECT_THAT(
        server.requests()[3].body,
        HasSubstr(
            R"("$revenue":"1","$currency":"EUR","$revenue_usd":"2","$product_id":"kite","$product_type":"tail","scene")"));
    for (const char* secret : {"c0ffee", "sign: "}) EXPECT_FALSE(WasLogged(secret));
}

TEST_F(HelperTest, WithoutAnAddressNothingIsSentAndFewEventsWait) {
    // Empties one setting at a time and puts it back, because the settings are shared by all
    // tests.
    for (std::string* missing : {&settings.appID, &settings.appKey, &settings.sablecrestUrlPrefix}) {
        const std::string before = std::exchange(*missing, "");
        EXPECT_FALSE(Allow().IsInitialized());
        *missing = before;
    }
    for (int i = 0; i < 60; i++) KTASCHelper::Track(fmt::format("event {}", i));
    KTASCHelper& helper = *KTASCHelper::Instance();
    // $install comes first and leaves room for 49 of the 60, from "event 0" to "event 48". The
    // later ones are dropped.
    EXPECT_EQ(helper.ReuseDelaySCEvents().size(), 50u);
    EXPECT_EQ(helper.ReuseDelaySCEvents().back()->action, "event 48") << "the first 50, with the new player";
    Pass(5);
    EXPECT_TRUE(server.requests().empty());
}

TEST_F(HelperTest, WhatDoesNotArriveIsSentAgain) {
    Preferences::Set("_SC_INSTALL", 1);
    KTASCHelper& helper = Allow();
    Pass(0.1);
    const auto count = [&](const char* name) { return std::ranges::count(Events(), name); };

    status = 500;
    helper.TrackJust("kept");
    // Events also counts messages that the server answered with 500, so 2 means that a second
    // attempt was made. After that the message has to be in the file too, and it leaves the file
    // once the server answers 200.
    ASSERT_TRUE(Comes([&] { return count("kept") == 2; }));
    EXPECT_TRUE(Comes([&] { return Saved().find("kept") != std::string::npos; }));
    status = 200;
    EXPECT_TRUE(Comes([&] { return count("kept") > 2; }));
    EXPECT_TRUE(Comes([&] { return Saved() == byteOrderMark; }));

    // The server has these, whatever it thinks of them.
    for (const char* refusal : {"", R"({"errorCode":7})", "<html>", "[]", "{}"}) {
        answer = refusal;
        // The server keeps all requests, so the count grows with each round and only the
        // difference matters.
        const auto already = count("once");
        helper.TrackJust("once");
        ASSERT_TRUE(Comes([&] { return count("once") > already; }));
        // Leaves time for a wrong second attempt to show up.
        Pass(1);
        EXPECT_EQ(count("once"), already + 1) << refusal;
    }
    EXPECT_EQ(Saved(), byteOrderMark);

    IsNetworkReachable(false);
    const size_t requests = server.requests().size();
    helper.TrackJust("offline");
    Pass(3);
    EXPECT_EQ(server.requests().size(), requests);
    IsNetworkReachable(true);
    EXPECT_TRUE(Comes([&] { return count("offline") == 1; }));
}

TEST_F(HelperTest, WhatHasNoAnswerWhenTheGameClosesIsSentAtTheNextStart) {
    Preferences::Set("_SC_INSTALL", 1);
    KTASCHelper& helper = Allow();
    Pass(0.1);
    // The server takes the request but never ends its answer, so the helper can't know whether the
    // message arrived.
    isSilent = true;
    helper.TrackJust("under way");
    ASSERT_TRUE(Comes([&] { return !Events().empty(); }));
    Pass(1.5);
    KTASCHelper::Track("last");
    const size_t before = Events().size();
    End();
    EXPECT_EQ(Events().size(), before) << "nothing is begun that has no time to end";

    isSilent = false;
    Begin();
    Allow();
    // The four new ones are "under way" once more, "last", which had only been queued, and the two
    // events that the helper adds when the game ends.
    ASSERT_TRUE(Comes([&] { return Events().size() == before + 4; }));
    EXPECT_THAT(Events(), ElementsAre("under way", "under way", "last", StartsWith("background "),
                                      StartsWith("$session ")));
}

TEST_F(HelperTest, SessionsEndWithAPauseAndAtMidnight) {
    Preferences::Set("_SC_INSTALL", 1);
    GoTo(12, 0, 0);
    // Nobody allows sending, so all can be looked at.
    KTASCHelper& helper = *KTASCHelper::Instance();
    // Returns only what was added since the last call. The parameters are rounded to whole
    // seconds, so small frame steps don't matter.
    auto told = [&, seen = size_t{0}]() mutable {
        std::string all;
        for (; seen < helper.ReuseDelaySCEvents().size(); seen++) {
            const auto& event = *helper.ReuseDelaySCEvents()[seen];
            all += event.action;
            for (const std::string& value : event.parameters) all += fmt::format(" {:.0f}", std::stod(value));
            all += ", ";
        }
        return all;
    };

    helper.TriggerAppStartEvent();
    Jump(1);
    Pause(false);
    EXPECT_EQ(told(), "$login, ") << "some devices tell the start twice";
    Jump(2);
    Pause(true);
    // 1 + 2 = 3 seconds since the login, in session 1.
    EXPECT_EQ(told(), "background 3, $session 3 1, ");
    Jump(60);
    Pause(false);
    Pause(true);
    // After a break of 60 seconds the session goes on, so no $session is told again. After the 62
    // seconds below a new one begins.
    EXPECT_EQ(told(), "$login, background 0, ");
    EXPECT_EQ(Preferences::Int("SessionIndex"), 1) << "that was the same session";
    Jump(62);
    Pause(false);
    EXPECT_EQ(told(), "$login, ");
    EXPECT_EQ(Preferences::Int("SessionIndex"), 2);

    GoTo(23, 59, 50);
    Pass(20);
    // The second session began at about 12:02:05, after breaks and play of 1 + 2 + 60 + 62
    // seconds. Midnight ends it some 43075 seconds later and starts the third.
    EXPECT_THAT(told(), AllOf(StartsWith("background 43"), HasSubstr(", $session 43"),
                              testing::EndsWith(" 2, $login, ")));
    EXPECT_EQ(Preferences::Int("SessionIndex"), 3);
}

TEST_F(HelperTest, WithoutAnIdNothingIsSentAfterHalfAMinute) {
    // This answer counts as no id at all.
    host.answers[Action::ACTION_RETSTR_GET_IDFA_ORIGINAL] = "0000-00";
    KTASCHelper& helper = Allow();
    Pass(0.1);
    // With such a gap no sending falls due during the wait, so the size of the queue shows whether
    // events are still taken in.
    settings.sendGapTime = 1000;
    for (int second = 0; second < 35; second++) {
        helper.Track("waits");
        Pass(1);
    }
    const size_t waiting = helper.ReuseDelaySCEvents().size();
    helper.Track("waits");
    helper.TrackJust("waits");
    EXPECT_EQ(helper.ReuseDelaySCEvents().size(), waiting);
    EXPECT_TRUE(WasLogged("长时间获取不到UID，不再发送SC"));
    // Now a sending would fall due within the 3 seconds, and still nothing may arrive.
    settings.sendGapTime = 2;
    Pass(3);
    EXPECT_TRUE(Events().empty());
}

TEST_F(HelperTest, CountsAndTellsVersions) {
    using Sablecrest::SablecrestHelper;
    // The parts are joined without their dots and filled with zeros up to four digits: "1.0" gives
    // 10 and then 1000. Longer results are not cut, as 12345 shows.
    for (const auto& [version, expected] :
         {std::pair{"1.0", "1000"}, {"1.2.3", "1230"}, {"1.10.2", "1102"}, {"1.2.3.4.5", "12345"}})
        EXPECT_EQ(SablecrestHelper::GetBaseConfVersion(version), expected);

    Preferences::Set("_SC_INSTALL", 1);
    // 1000000 is the last number that is given out. The next event starts again at 1.
    Preferences::Set("SablecrestSeq", 1000000);
    KTASCHelper& helper = *KTASCHelper::Instance();
    helper.Track("last");
    helper.Track("first");
    EXPECT_EQ(helper.ReuseDelaySCEvents()[0]->seq, 1000000);
    EXPECT_EQ(helper.ReuseDelaySCEvents()[1]->seq, 1);

    // A version from here replaces the one made from the version of the app. The event getGroup
    // also carries it among its own properties.
    helper.getABTestConfVersion = [] { return "1101"; };
    helper.Track("getGroup");
    EXPECT_THAT(WriteJson(helper.ReuseDelaySCEvents().back()->GetJsonObject()),
                HasSubstr(R"("$conf_version":"1101","$props":{"group_conf_version":"1101"},"scene":)"));
    helper.getABTestConfVersion = {};

    const std::string old = R"({"$uid":"old-1","$events":[{"$conf_version":"1234"},{"$conf_version":"12"}]})";
    // The stored message gets the present id, and its 1234 becomes the present version 1000. The
    // 12 does not have four digits and stays.
    helper.ReuseSCMessage().uid = "new";
    EXPECT_EQ(helper.ReplaceDeviceID(helper.ReplaceConfVersion(old)),
              R"({"$uid":"new","$events":[{"$conf_version":"1000"},{"$conf_version":"12"}]})");
}
