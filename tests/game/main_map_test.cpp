// The main map, whose buildings lead to all rooms.
#include <cstdlib>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/foundation/data_page.h"
#include "game/frame/pages/function.h"

using namespace game;
using enum PageNumber;

namespace {

void Travel() {
    for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) RunFrame();
    ASSERT_FALSE(Function::isLoading());
    RunFrame();
}

void TapDoor(const char* building) {
    const SceneObject* found = Scenes::Find(building);
    ASSERT_TRUE(found) << building;
    const Vec2 door = Camera::Main()->ToScreen(Vec2(found->worldPosition()) + Vec2{0, 0.5f});
    const FingerSource finger{FingerSource::Script, 0};
    Fingers::Press(finger, door);
    RunFrame();
    Fingers::Release(finger);
}

}  // namespace

TEST(MainMap, LeadsFromEachBuildingToItsPage) {
    world::Reset();
    Clock::Step(1 / 60.0);
    ASSERT_TRUE(Resources::Open(std::getenv("KITE_PACKAGE_DIR")));
    Scenes::CreateEmpty("Start");
    std::vector<PageNumber> entered;
    const ListenerToken token =
        DataPage::instance().onWillGotoPage.Add([&](PageNumber page) { entered.push_back(page); });

    for (const auto& [building, page] :
         {std::pair{"BedRoom", P003}, std::pair{"Garden", P004}, std::pair{"Party", P005},
          std::pair{"PetRoom", P006}, std::pair{"Magic", P007}}) {
        Function::GotoPage(P001, false);
        Travel();
        entered.clear();
        TapDoor(building);
        for (int frame = 0; frame < 120 && !Function::isLoading(); frame++) RunFrame();
        Travel();
        ASSERT_FALSE(entered.empty()) << building;
        EXPECT_EQ(entered.front(), page) << building;
    }

    DataPage::instance().onWillGotoPage.Remove(token);
    Clock::Step(0);
    world::Reset();
}
