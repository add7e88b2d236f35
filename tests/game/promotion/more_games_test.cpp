// The ways from the game to other ones: buttons, the room they leave for adverts, and the list.
#include <gmock/gmock.h>

#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/data_page.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/library/page_view.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/embeded_more_game_script.h"
#include "game/promotion/icon_script.h"
#include "game/promotion/more_game_big_button.h"
#include "game/promotion/more_game_button_script.h"
#include "game/promotion/native_cached_file.h"
#include "game/promotion/promote_manager.h"
#include "game/promotion/promote_ui_manager.h"
#include "game/promotion/promote_ui_script.h"
#include "tests/game/promotion/online_page.h"

using namespace engine;
using namespace game;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

using Action = PAVEN::PVNativeAction;

class MoreGamesTest : public OnlinePage {
 protected:
    MoreGamesTest() {
        // Fingers feel what was drawn on top.
        Screen::Open(ScreenKind::Offscreen, 960, 540, "test");
    }
    ~MoreGamesTest() override {
        PromoteManager::mMoreGameData.reset();
        SettingReader::ScriptableObject()->IsParentControlEnable = false;
        EmbededMoreGameScript::showParentControllerCallBack = nullptr;
        world::Reset();
        Screen::Close();
    }

    static PromoteManager& Promotion() { return *PromoteManager::Instance(); }
    static void WaitForList() {
        ASSERT_TRUE(Comes([] { return Promotion().isMoreGameEnabled(); }));
    }

    static Ref<SceneObject> Make(const std::string& name, SceneObject* parent = nullptr) {
        return Resources::Load<Template>("Contents/Common/Prefabs/UI/Promotion/" + name)->Make(parent);
    }
    // An icon of 200 by 200 in the middle of the page.
    static EmbededMoreGameScript& MakeIcon() {
        SceneObject* icon = SceneObject::Create("Icon", Scenes::Find("PopupUI"));
        UiRect::Of(*icon).size({200, 200});
        icon->Add<WebImage>();
        auto& script = *icon->Add<EmbededMoreGameScript>();
        script.IsShowAdCornerMark = true;
        Wait(0.2);
        return script;
    }
    // The icon takes one tap in sixty frames.
    static void WaitForNextTap() {
        do RunFrame();
        while (Clock::Frame() % 60 != 0);
    }
    // How often the host was asked for the page with other games, and told of a tap.
    std::string Taps() {
        std::string all;
        for (const std::string& request : host.TakeRequests()) {
            if (request == "25 ,") all += "dialog ";
            if (request == "146 moregame_butt_game_own") all += "told ";
        }
        return all;
    }

    const std::string oneGame = fmt::format(
        R"({{"act":1,"data":{{"appInfo":[{{"markType":"ad","roundAngle":40,"lowIconUrl":"{}",
            "highIconUrl":"","appLaunchUrl":"https://example.org/kite","appName":"Kite Town"}}]}}}})",
        server.url("/picture.png"));
};

}  // namespace

TEST_F(MoreGamesTest, TheIconShowsAGameAndATapLeadsThere) {
    answers[icons] = oneGame;
    WaitForList();
    host.TakeRequests();
    EmbededMoreGameScript& icon = MakeIcon();
    EXPECT_THAT(host.TakeRequests(), Contains("145 moregame_butt_game_own"));
    EXPECT_TRUE(
        Comes([&] { return icon.mRawImage()->texture && icon.mRawImage()->texture->width() == 160; }));
    EXPECT_EQ(icon.mRawImage()->Radius, 40);

    // Only the first of two quick taps counts.
    WaitForNextTap();
    Tap(&icon.object());
    Tap(&icon.object());
    EXPECT_EQ(Taps(), "dialog told ");

    // Somebody may want a single tap, and grown-ups may have to be asked.
    WaitForNextTap();
    int taken = 0, asked = 0;
    EmbededMoreGameScript::takeOverIconClickOnce = [&](auto&&...) { return ++taken > 0; };
    Tap(&icon.object());
    SettingReader::ScriptableObject()->IsParentControlEnable = true;
    EmbededMoreGameScript::showParentControllerCallBack = [&] { asked++; };
    Tap(&icon.object());
    EXPECT_EQ(taken, 1);
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(Taps(), "");
}

TEST_F(MoreGamesTest, ADragIsNoTapAndNeitherIsAFingerThatThePageLeaves) {
    answers[icons] = oneGame;
    WaitForList();
    EmbededMoreGameScript& icon = MakeIcon();
    const FingerSource drags{FingerSource::Script, 1}, rests{FingerSource::Script, 2};
    const Vec2 middle = Screen::size() / 2.0f;
    Taps();

    // Another finger may tap meanwhile.
    Fingers::Press(drags, middle);
    RunFrame();
    Fingers::Move(drags, middle + Vec2(30, 0));
    WaitForNextTap();
    Tap(&icon.object());
    EXPECT_EQ(Taps(), "dialog told ");
    WaitForNextTap();
    Fingers::Release(drags);
    RunFrame();
    EXPECT_EQ(Taps(), "");

    Fingers::Press(rests, middle);
    RunFrame();
    Destroy(Scenes::FindFirst<EventSystem>());
    RunFrame();
    EXPECT_EQ(Taps(), "");
    Fingers::Release(rests);
    RunFrame();
}

TEST_F(MoreGamesTest, AGameWithoutAPictureHasTheUsualOne) {
    answers[icons] = oneGame;
    answers["/picture.png"] = "half a picture";
    WaitForList();
    EXPECT_EQ(MakeIcon().mRawImage()->texture, Promotion().defaultIcon());
}

TEST_F(MoreGamesTest, TheMarkLiesInTheIconsCorner) {
    EmbededMoreGameScript& icon = MakeIcon();
    const SceneObject* mark = icon.object().FindChild("AdCornerMark");
    ASSERT_TRUE(mark);
    const auto& image = mark->Need<RawImage>();
    EXPECT_EQ(Vec2(mark->localPosition()), Vec2(-100, -100));
    EXPECT_EQ(image.rect().width(), 60);
    EXPECT_NEAR(image.rect().height() / 60, image.texture->size().y / image.texture->size().x, 0.001);
    const Ref<Texture> english = image.texture;
    I18N::targetLang(PVLanguage::Chinese);
    icon.SetCornerMark("ad", 15);
    EXPECT_NE(image.texture, english);
}

// Nobody is told that a button was shown which nobody has seen.
TEST_F(MoreGamesTest, WithoutAListThereAreNoButtons) {
    answers[icons] = R"({"act":1,"data":{"appInfo":[]}})";
    for (const char* name : {"MoreGame", "MoreGameBig"}) {
        const Ref<SceneObject> button = Make(name, Scenes::Find("PopupUI"));
        Wait(0.2);
        EXPECT_FALSE(button->active()) << name;
    }
    EXPECT_THAT(host.TakeRequests(), Not(Contains(testing::StartsWith("145 "))));
}

TEST_F(MoreGamesTest, LargeButtonsMakeRoomForAdverts) {
    answers[icons] = oneGame;
    WaitForList();
    PVNative& native = PVNative::Instance();
    PVNative::IsMoreGameEnabledDelegate = [] { return Promotion().isMoreGameEnabled(); };
    SceneObject* button = SceneObject::Create("Big", Scenes::Find("PopupUI"));
    UiRect::Of(*button).size({200, 200});
    button->Add<MoreGameBigButton>();
    Wait(0.1);

    host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "OPPO";
    PromoteUIManager::InitCallback();
    native.OnBannerShow("");
    EXPECT_TRUE(button->active()) << "only one shop wants that";
    native.OnBannerHide("");

    host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "GOOGLE_PLAY";
    PromoteUIManager::InitCallback();
    native.OnBannerShow("");
    EXPECT_FALSE(button->active());
    native.OnInterstitialStart("");
    EXPECT_FALSE(PromoteUIManager::isMoreGameCanShow());
    native.OnBannerHide("");
    EXPECT_FALSE(button->active());
    native.OnInterstitialClose("");
    EXPECT_TRUE(button->active());
    EXPECT_TRUE(PromoteUIManager::isMoreGameCanShow());

    // Also those of a page that comes meanwhile.
    native.OnBannerShow("");
    const Ref<SceneObject> next = Make("MoreGameBig", Scenes::Find("PopupUI"));
    EXPECT_FALSE(next->active());
    Wait(0.2);
    native.OnBannerHide("");
    DataPage::instance().EnterPage(PageNumber::P001);
    Wait(0.2);
    EXPECT_TRUE(next->active());
    EXPECT_EQ(next->localScale(), Vec2(1, 1));
    EXPECT_TRUE(next->FindChild("AdCornerMark"));
    DataPage::instance().EnterPage(PageNumber::None);
}

TEST_F(MoreGamesTest, TheListOpensTurnsItsBannersAndCloses) {
    answers[icons] = oneGame;
    WaitForList();
    const Ref<SceneObject> page = Make("GameList");
    auto& panel = page->Need<PromoteUIScript>();
    panel.OpenP1(false, {}, {}, {});
    Wait(0.1);
    const Ref<MoreGameButtonScript> button = &panel.MoreGameButton();
    EXPECT_TRUE(button->object().activeInScene());
    EXPECT_FALSE(panel.IsDataValid());
    Tap(&button->en->object());
    Wait(1.5);
    EXPECT_FALSE(panel.P2->object().active()) << "there is nothing to list yet";

    MoreGame::MoreGameDataModel games;
    for (int i = 0; i < 4; i++) {
        const std::string url = server.url(fmt::format("/picture.png?{}", i));
        const std::string link = fmt::format("https://example.org/game{}", i);
        games.appBannerData.push_back({{.banPic = url, .launchUrl = link}});
        games.appTableData.push_back({{.appName = "Kite Town", .icon = url, .launchUrl = link}});
    }
    games.appTableData.push_back({{.appName = "Without a picture"}});
    PromoteManager::mMoreGameData = games;
    ASSERT_TRUE(Comes([&] {
        return std::ranges::all_of(Promotion().GetBanners(),
                                   [](const auto& each) { return each.banner != nullptr; });
    }));
    Tap(&button->en->object());
    Wait(1.5);
    EXPECT_FALSE(button->object().active());
    EXPECT_EQ(panel.P2->position(), Vec2(0, 0));
    EXPECT_EQ(panel.tableRoot->object().childCount(), 4);

    Screen::safeArea(Rect{{96, 0}, {864, 540}});
    RunFrame();
    EXPECT_NEAR(UiRect::Of(*panel.P2->object().parent()).width(), 1920 * 0.8, 0.1);
    Screen::safeArea({});

    const auto& banners = panel.bannerView->Need<PageView>();
    std::vector<int> seen;
    for (int i = 0; i < 5; i++) {
        seen.push_back(banners.currentPage());
        Wait(3.05);
    }
    EXPECT_EQ(seen.size(), 5);
    for (int i = 0; i < 4; i++) EXPECT_EQ(seen[i + 1], (seen[i] + 1) % 4);

    host.TakeRequests();
    Tap(panel.tableRoot->object().child(2)->FindChild("Install"));
    EXPECT_THAT(host.TakeRequests(), Contains("1 https://example.org/game2"));

    ASSERT_NE(banners.currentPage(), 0);
    Tap(&panel.close->object());
    Wait(1.2);
    EXPECT_FALSE(panel.P2->object().active());
    EXPECT_FALSE(panel.bgPanel->object().active());
    EXPECT_FALSE(panel.Mask->object().active());

    // There are fewer the next time.
    PromoteManager::mMoreGameData->appBannerData.resize(1);
    panel.OnClickMoreGame({});
    Wait(1.2);
    EXPECT_EQ(banners.currentPage(), 0);
    EXPECT_EQ(panel.bannerRoot->position().x, 0);
}

TEST_F(MoreGamesTest, AnIconFadesFromGameToGame) {
    SceneObject* object = SceneObject::Create("Icon", Scenes::Find("PopupUI"));
    auto* image = object->Add<RawImage>();
    image->rect().size({100, 100});
    image->materials = {Resources::Load<Material>("Materials/CrossFade")};
    auto* icon = object->Add<IconScript>();
    const auto paint = [](Color32 color) { return Texture::Create(Picture(8, 8, color)); };
    const Color32 white{255, 255, 255, 255}, red{255, 0, 0, 255}, blue{0, 0, 255, 255};
    std::vector games{paint(red), paint(blue)};
    size_t next = 0;
    icon->SetAction([&] { return DisplayModel{.icon = games[next++ % 2]}; }, paint(white));
    const auto middle = [] { return Screen::Read().At(480, 270); };

    Wait(0.5);
    EXPECT_NEAR(middle().g, 128, 20) << "half of the way from white to red";
    Wait(1);
    EXPECT_EQ(middle(), red);
    Wait(3);
    EXPECT_EQ(middle(), blue);
}

TEST_F(MoreGamesTest, PicturesThatTheHostKeptAreFoundByTheirAddress) {
    const std::string url = "https://example.org/a.png";
    EXPECT_FALSE(NativeCachedFile::GetPicassoTexture(url));
    const std::string file = NativeCachedFile::PICASSO_ROOT() + NativeCachedFile::GetPicassoKey(url) + ".1";
    PAVEN::WritableFiles::WriteFile(file, Picture(3, 2, {0, 0, 0, 255}).EncodePng());
    EXPECT_EQ(NativeCachedFile::GetPicassoTexture(url)->size(), Vec2(3, 2));
    PAVEN::WritableFiles::WriteFile(file, "half a picture");
    EXPECT_FALSE(NativeCachedFile::GetPicassoTexture(url));
    EXPECT_FALSE(NativeCachedFile::GetPicassoTexture(""));
}
