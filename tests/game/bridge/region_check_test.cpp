#include <atomic>
#include <thread>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/app.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/game/bridge/scripted_host.h"

using namespace engine;
using game::PVNative;
using game::QNApplication;
using game::PAVEN::PVNativeAction;

namespace {

class RegionCheckTest : public testing::Test {
 protected:
    RegionCheckTest() {
        world::Reset();
        Clock::Step(0.001);
        host.answers[PVNativeAction::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "GOOGLE_PLAY";
        native.MAINLAND_IP_CHECK_URL = server.url("/cn");
        native.IsMainlandIPChecked = native.MainlandIPCheckTimes = 0;
        receiver = SceneObject::Create("Receiver")->Add<QNApplication>();
    }
    ~RegionCheckTest() override {
        world::Reset();
        Clock::Step(0);
    }

    void Check() { receiver->Start(PVNative::CheckMainlandIP4GooglePlay(receiver)); }
    static void Pass(double seconds) {
        Clock::Step(seconds);
        RunFrame();
        Clock::Step(0.001);
    }

    std::atomic<int> asked = 0;
    WebServer::Answer answer;
    WebServer server{[this](const WebServer::Request&) { return asked++, answer; }};
    ScriptedHost host;
    PVNative& native = PVNative::Instance();
    Ref<QNApplication> receiver;
};

TEST_F(RegionCheckTest, OnlyOneShopAsksAndOnlyWhereThereIsAnAddress) {
    const std::string address = std::exchange(native.MAINLAND_IP_CHECK_URL, "");
    Check();
    native.MAINLAND_IP_CHECK_URL = address;
    host.answers[PVNativeAction::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "AMAZON";
    Check();
    RunFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(native.IsMainlandIPChecked, 0);
}

TEST_F(RegionCheckTest, AFailedQuestionIsAskedAgainLaterEachTime) {
    answer.status = 500;
    Check();
    for (int failures = 1; failures <= 3; failures++) {
        ASSERT_TRUE(Comes([&] { return native.MainlandIPCheckTimes == failures; }));
        EXPECT_EQ(asked, failures);
        const int wait = 30 << failures;
        Pass(wait - 1);
        RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        EXPECT_EQ(asked, failures);
        if (failures == 3) answer = {.body = "1"};
        Pass(1);
    }
    ASSERT_TRUE(Comes([&] { return native.IsMainlandIPChecked != 0; }));
    EXPECT_EQ(native.IsMainlandIPChecked, 1);
    Check();
    EXPECT_EQ(asked, 4);
}

TEST_F(RegionCheckTest, AnAnswerThatGrowsAndGrowsIsGivenUp) {
    answer.body = std::string(1024 * 1024, '1');
    Check();
    ASSERT_TRUE(Comes([&] { return native.MainlandIPCheckTimes == 1; }));
    EXPECT_EQ(native.IsMainlandIPChecked, 0);
}

TEST_F(RegionCheckTest, WhereItIsNotOfferedTheGameSaysSoAndEnds) {
    answer.body = "2";
    Check();
    ASSERT_TRUE(Comes([&] { return native.IsMainlandIPChecked == 2; }));
    EXPECT_THAT(host.TakeRequests(), testing::Contains("7 错误|本应用暂不支持在中国大陆地区使用"));
    EXPECT_FALSE(App::quitting());
    native.Native_Callback("-1#$#ok#$#7");
    EXPECT_TRUE(App::quitting());
}

TEST(CommonNotifications, ComeWhenAChildMayPlay) {
    constexpr int hour = 3600, day = 24 * hour;
    struct Case {
        int hour, minute;
        // In seconds after midnight.
        std::vector<int> times;
    };
    const auto at = [](int days, int hours) { return days * day + hours * hour; };
    for (const auto& [hours, minutes, times] :
         {Case{10, 0, {at(1, 10), at(2, 12), at(4, 12), at(6, 12), at(3, 18), at(5, 18), at(7, 18)}},
          Case{3, 0, {at(0, 22), at(1, 12), at(3, 12), at(5, 12), at(2, 18), at(4, 18), at(6, 18)}},
          Case{23, 30, {at(1, 22), at(2, 12), at(4, 12), at(6, 12), at(3, 18), at(5, 18), at(7, 18)}},
          Case{22,
               59,
               {at(1, 22) + 59 * 60, at(2, 12), at(4, 12), at(6, 12), at(3, 18), at(5, 18), at(7, 18)}}}) {
        // Goes on to that time of another day.
        const std::time_t now = std::chrono::system_clock::to_time_t(Clock::Date());
        std::tm then = *std::localtime(&now);
        then.tm_mday++;
        then.tm_hour = hours;
        then.tm_min = minutes;
        then.tm_sec = 0;
        Clock::Step(static_cast<double>(std::mktime(&then) - now));
        Clock::BeginFrame();

        ScriptedHost host;
        PVNative::Instance().AddCommonLocalNotifications("a", "b|||b", "c");
        const std::vector<std::string> sent = host.TakeRequests();
        ASSERT_EQ(sent.size(), times.size());
        const int midnight = hours * hour + minutes * 60;
        for (size_t i = 0; i < sent.size(); i++) {
            const size_t from = sent[i].find('|');
            EXPECT_EQ(sent[i].substr(from - 1, 1), i == 0 ? "a" : i < 4 ? "b" : "c");
            EXPECT_NEAR(std::stod(sent[i].substr(from + 1)), times[i] - midnight, 1) << hours << ": " << i;
            EXPECT_TRUE(sent[i].ends_with("|0|notifi.mp3"));
        }
    }
    Clock::Step(0);
}

}  // namespace
