#include "game/frame/pages/pbase.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/drawing/camera.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/image.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/frame/buttons/global_event_block.h"
#include "game/frame/pages/kite_tale_atlas.h"
#include "game/frame/views/control_manager.h"
#include "game/panels/ua_video_helper_events.h"
#include "tests/game/bridge/scripted_host.h"

using namespace game;

namespace {

class SlowPage final : public PBase {
 public:
    using PBase::uiPopupCount;

    bool isBuilt = false, hasStarted = false;
    int quits = 0;

    PageNumber GetPageNumber() const override { return PageNumber::P005; }
    Routine Preload() override {
        co_await PBase::Preload();
        co_await Until([this] { return isBuilt; });
    }
    void StartGame() override { hasStarted = true; }
    void OnWillQuitApplication() override { quits++; }
};
COMPONENT(SlowPage, "PBaseTest.SlowPage");

void Frames(int count) {
    while (count-- > 0) RunFrame();
}

}  // namespace

TEST(PBaseTest, BuildsItselfOutOfSightAndThenLetsTheChildPlay) {
    world::Reset();
    const ScriptedHost host;
    Scenes::CreateEmpty("Page");
    SceneObject* eye = SceneObject::Create("MainCamera");
    eye->tag = "MainCamera";
    const Camera& camera = *eye->Add<Camera>();
    for (const char* root : {"Game", "GameUI", "AnchorUI", "PopupUI"}) SceneObject::Create(root);
    SlowPage& page = *SceneObject::Create("Page")->Add<SlowPage>();
    const Image& block = GlobalEventBlock::instance()->panelImage();

    Frames(5);
    EXPECT_TRUE(PBase::isPreloading());
    EXPECT_EQ(camera.layers, 0u);
    EXPECT_TRUE(block.enabled());
    EXPECT_FALSE(page.hasStarted);

    page.isBuilt = true;
    Frames(2);
    EXPECT_FALSE(PBase::isPreloading());
    EXPECT_EQ(camera.layers, ~0u);
    EXPECT_FALSE(block.enabled());
    EXPECT_TRUE(page.hasStarted);
    EXPECT_EQ(DataPage::instance().currentPage(), PageNumber::P005);

    // What is asked of every page.
    using Framework::NotificationCenter;
    NotificationCenter::Post(NotificationName::OnUIPopupDidAppear);
    NotificationCenter::Post(NotificationName::OnUIPopupDidAppear);
    NotificationCenter::Post(NotificationName::OnUIPopupWillDisappear);
    EXPECT_EQ(page.uiPopupCount(), 1);
    KiteTaleAtlas::Interface().SendEvent<UAVideoHelperEvents::CallHideUIEvent>();
    EXPECT_FALSE(Scenes::Find("GameUI"));
    EXPECT_TRUE(Scenes::Find("Game"));
    KiteTaleAtlas::Interface().SendEvent<UAVideoHelperEvents::CallShowUIEvent>();
    EXPECT_TRUE(Scenes::Find("GameUI"));
    world::Reset();
}

TEST(PBaseTest, AsksWhetherToStopWhenTheBackKeyIsLetGo) {
    world::Reset();
    ScriptedHost host;
    Scenes::CreateEmpty("Page");
    SceneObject* eye = SceneObject::Create("MainCamera");
    eye->tag = "MainCamera";
    eye->Add<Camera>();
    const SlowPage& page = *eye->Add<SlowPage>();
    Frames(3);
    host.TakeRequests();

    Keys::Press("escape");
    Frames(5);
    EXPECT_EQ(page.quits, 0);
    Keys::Release("escape");
    Frames(5);
    EXPECT_EQ(page.quits, 1);
    EXPECT_THAT(host.TakeRequests(), testing::ElementsAre("16 "));
    world::Reset();
}
