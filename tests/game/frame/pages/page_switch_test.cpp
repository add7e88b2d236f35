#include <filesystem>
#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/image.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/global_event_block.h"
#include "game/frame/pages/function.h"
#include "game/frame/pages/overlay_effect.h"
#include "game/frame/pages/pbase.h"
#include "game/frame/views/control_manager.h"
#include "game/frame/views/loaders.h"
#include "game/frame/views/ui_popup_base.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using enum PageNumber;

namespace {

std::string told;

void Tell(std::string_view what) { (told += what) += '\n'; }

class ToldPage final : public PBase {
 public:
    PageNumber number = None;
    FIELDS(number)

    PageNumber GetPageNumber() const override { return number; }
    Routine Preload() override {
        co_await PBase::Preload();
        DataPage::instance().progress(0.5f);
    }
    void StartGame() override { Tell("start " + NameOf(number)); }
    void Deinitialize() override {
        PBase::Deinitialize();
        Tell("end " + NameOf(number));
    }
};
COMPONENT(ToldPage, "PageSwitchTest.ToldPage");

class BrokenPage final : public PBase {
    PageNumber GetPageNumber() const override { return P005; }
    void Initialize() override {
        PBase::Initialize();
        throw std::runtime_error("no furniture");
    }
    void StartGame() override { throw std::runtime_error("no toys"); }
};
COMPONENT(BrokenPage, "PageSwitchTest.BrokenPage");

class Notice final : public Framework::UIPopupBase<Notice> {};

// Two pages and the game's own curtain.
class PageSwitchTest : public testing::Test {
 protected:
    PageSwitchTest() {
        world::Reset();
        Clock::Step(1 / 60.0);
        namespace fs = std::filesystem;
        for (const char* part :
             {"Config", "Contents/Loading", "Font", "Particles", "Prefabs", "SettingAsset.settings"}) {
            fs::create_directories((folder.path / part).parent_path());
            fs::copy(fs::path(getenv("KITE_PACKAGE_DIR")) / part, folder.path / part,
                     fs::copy_options::recursive);
        }
        for (const PageNumber page : {P000, P001, P003}) {
            folder.Put(PageNumberSceneNameDict::GetSceneName(page) + ".scene", R"([
                {"name": "MainCamera", "tag": "MainCamera", "components": {"Engine.Camera": {}}}, {"name": "PopupUI"},
                {"name": ")" + NameOf(page) + R"(", "components": {"PageSwitchTest.ToldPage": {"number": ")" +
                                                                                   NameOf(page) + R"("}}}])");
        }
        folder.Put("P005Party.scene",
                   R"([{"name": "P005", "components": {"PageSwitchTest.BrokenPage": {}}}])");
        folder.Put("Notice.prefab", R"({"name": "Notice"})");
        Resources::Open(folder.path);
        Scenes::CreateEmpty("Start");
        Function::GotoPage(P001, false);
        Travel();
        told.clear();

        log_ = OnLog().Add([](LogKind, std::string_view line) {
            if (line.starts_with("GotoPage") || line.starts_with("UIFade")) Tell(line);
        });
        DataPage& data = DataPage::instance();
        will_ = data.onWillGotoPage.Add([](PageNumber page) { Tell("to " + NameOf(page)); });
        enter_ = data.onEnterPage.Add([](PageNumber page) { Tell("in " + NameOf(page)); });
    }
    ~PageSwitchTest() override {
        OnLog().Remove(log_);
        DataPage::instance().onWillGotoPage.Remove(will_);
        DataPage::instance().onEnterPage.Remove(enter_);
        world::Reset();
        Clock::Step(0);
    }

    // Until the switch is over, and a little more. Tells whenever the screen has become white or clear.
    static void Travel() {
        float before = 0;
        for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) {
            RunFrame();
            const float white = OverlayEffect::instance()->panelImage().color.a;
            if (white != before && white == 1) Tell("white");
            if (white != before && white == 0) Tell("clear");
            before = white;
        }
        RunFrame();
        RunFrame();
        EXPECT_FALSE(Function::isLoading());
        EXPECT_FALSE(Framework::ControlManager::isLocked());
    }

    TemporaryFolder folder;

 private:
    ListenerToken log_ = 0, will_ = 0, enter_ = 0;
};

}  // namespace

TEST_F(PageSwitchTest, GoesThroughAllStepsAndTakesNoOtherRequestMeanwhile) {
    ErrorLines errors;
    Function::GotoPage(P003);
    Function::GotoPage(P001);
    EXPECT_TRUE(Framework::ControlManager::isLocked());
    Travel();
    EXPECT_EQ(told, R"(GotoPage:P003
GotoPage:P001
white
to P003
UIFadeIn
clear
end P001
in P003
white
UIFadeOut
clear
start P003
)");
    EXPECT_EQ(DataPage::instance().currentPage(), P003);
    EXPECT_EQ(DataPage::instance().progress(), 1);
    EXPECT_EQ(Scenes::all().size(), 1u);
    EXPECT_FALSE(Scenes::Find("LoadingCurtain"));
    EXPECT_THAT(errors.lines, testing::IsEmpty());
}

TEST_F(PageSwitchTest, LeadsBackWhenAPageCannotBeOpened) {
    Function::GotoPage(P004);
    Travel();
    EXPECT_EQ(DataPage::instance().currentPage(), P001);
    EXPECT_TRUE(Scenes::Find("P001"));
    EXPECT_THAT(told, testing::EndsWith("start P001\n"));

    // That one is gone as well: the first page is always there.
    std::filesystem::remove(folder.path / "P001Main.scene");
    Function::GotoPage(P004);
    Travel();
    EXPECT_EQ(DataPage::instance().currentPage(), P000);
}

TEST_F(PageSwitchTest, APageThatFailsCanStillBeLeft) {
    Function::GotoPage(P005);
    Travel();
    EXPECT_EQ(DataPage::instance().currentPage(), P005);
    EXPECT_FALSE(GlobalEventBlock::instance()->panelImage().enabled());
    Function::GotoPage(P003);
    Travel();
    EXPECT_EQ(DataPage::instance().currentPage(), P003);
}

TEST_F(PageSwitchTest, APopupAskedForOnTheWayShowsOnTheNewPage) {
    const auto notice = Notice::Create();
    notice->loader(std::make_shared<Framework::ResourcesLoader>("Notice.prefab",
                                                                [] { return Scenes::Find("PopupUI"); }));
    Function::GotoPage(P003);
    // The curtain comes when all views are closed.
    while (!Scenes::Find("LoadingCurtain")) RunFrame();
    notice->Present();
    while (Function::isLoading()) RunFrame();
    for (int frame = 0; frame < 9; frame++) RunFrame();
    EXPECT_TRUE(Scenes::Find("P003"));
    EXPECT_TRUE(Scenes::Find("PopupUI/Notice"));
    EXPECT_FALSE(Framework::ControlManager::isLocked());
}
