#include "game/frame/buttons/more_game_controller.h"

#include <gmock/gmock.h>

#include "engine/ui/image.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/clickable.h"
#include "game/frame/buttons/more_wonderful_controller.h"
#include "game/frame/pages/function.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/popup_page.h"

using namespace game;

namespace {

class MoreGameControllerTest : public PopupPage {
 protected:
    ~MoreGameControllerTest() override { DataPage::instance().EnterPage(PageNumber::None); }

    static SceneObject& Make(const std::string& name) {
        return *SceneObject::Create(name, Scenes::Find("PopupUI"));
    }
};

}  // namespace

TEST_F(MoreGameControllerTest, EachButtonIsSeenOnItsOwnPages) {
    const struct {
        std::string name;
        PageNumber page;
        bool isSeen;
    } cases[] = {
        {"MoreGameBig", PageNumber::P000, true},  {"MoreGameBig", PageNumber::P001, true},
        {"MoreGameBig", PageNumber::P003, false}, {"MoreGameBig", PageNumber::None, false},
        {"MoreGame", PageNumber::P003, true},     {"MoreGame", PageNumber::P008, true},
        {"MoreGame", PageNumber::P001, false},    {"MoreGame", PageNumber::P002, false},
        {"MoreGame", PageNumber::P009, false},    {"MoreGame", PageNumber::Special, false},
    };
    for (const auto& [name, page, isSeen] : cases) {
        DataPage::instance().EnterPage(page);
        SceneObject& button = Make(name);
        button.localScale({2, 3});
        button.Add<MoreGameController>();
        Wait(0.1);
        EXPECT_EQ(button.localScale(), isSeen ? Vec2(2, 3) : Vec2(0, 0)) << name << " on " << NameOf(page);
        EXPECT_EQ(UiRect::Of(button).ignoresLayout, !isSeen);
    }
}

TEST_F(MoreGameControllerTest, MayBeHiddenWhileItsPageComes) {
    Function::GotoPage(PageNumber::P000, false);
    SceneObject& button = *SceneObject::Create("MoreGameBig");
    Scenes::Keep(&button);
    button.Add<MoreGameController>();
    RunFrame();
    EXPECT_EQ(button.localScale(), Vec2(0, 0));
    button.active(false);
    button.active(true);
    for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) RunFrame();
    RunFrame();
    EXPECT_EQ(button.localScale(), Vec2(1, 1));
}

TEST_F(MoreGameControllerTest, ShakesAgainAndAgainAndBeginsAnewFromItsRest) {
    SceneObject& bell = Make("Bell");
    bell.localRotation(10);
    MoreGameController::PlayShakeRotateEffect(nullptr, 1, 5, 12, 5);
    MoreGameController::PlayShakeRotateEffect(bell, 1.5f, 5, 12, 5);
    const auto swing = [&](double seconds) {
        float furthest = 0;
        for (const double end = Clock::Now() + seconds; Clock::Now() < end;) {
            RunFrame();
            furthest = std::max(furthest, std::abs(bell.localRotation() - 10));
        }
        return furthest;
    };
    EXPECT_NEAR(swing(1.4), 30, 5);
    Wait(0.2);
    EXPECT_EQ(swing(4.7), 0) << "it rests for five seconds";
    EXPECT_GT(swing(0.3), 10);
    ASSERT_NE(bell.localRotation(), 10);
    MoreGameController::PlayShakeRotateEffect(bell, 1.5f, 5, 12, 5);
    EXPECT_EQ(bell.localRotation(), 10);
}

TEST_F(MoreGameControllerTest, OneShopHasAPageOfItsOwn) {
    using Action = PAVEN::PVNativeAction;
    for (const std::string shop : {"GOOGLE_PLAY", "OPPO"}) {
        ScriptedHost host;
        host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = shop;
        SceneObject& button = Make(shop);
        button.Add<Image>();
        button.Add<Clickable>();
        button.Add<MoreWonderfulController>();
        Wait(0.1);
        ASSERT_EQ(button.active(), shop == "OPPO");
        if (!button.active()) continue;
        host.TakeRequests();
        Tap(&button);
        Wait(0.5);
        EXPECT_THAT(host.TakeRequests(), testing::Contains("7000 "));
    }
}
