#include "game/frame/views/control_manager.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

using namespace game::Framework;

TEST(ControlManagerTest, InputIsLockedWhileAnyControlIs) {
    world::Reset();
    std::string told;
    const ListenerToken listening =
        ControlManager::onLockChanged.Add([&](bool locked) { told += locked ? "locked " : "free "; });
    auto popup = ControlObject::Create();
    const auto page = ControlObject::Create();

    popup->isLocked(true);
    popup->isLocked(true);
    page->isLocked(true);
    popup->isLocked(false);
    EXPECT_TRUE(ControlManager::isLocked());
    page->isLocked(false);
    page->isLocked(false);
    EXPECT_EQ(told, "locked free ");

    // One that goes while it is locked no longer counts.
    popup->isLocked(true);
    popup = nullptr;
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_EQ(told, "locked free locked free ");

    SceneObject* door = SceneObject::Create("Door");
    door->Add<ControlComponent>()->isLocked(true);
    EXPECT_TRUE(ControlManager::isLocked());
    Destroy(door);
    RunFrame();
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_EQ(told, "locked free locked free locked free ");
    ControlManager::onLockChanged.Remove(listening);
}

TEST(ControlManagerTest, OneAtATimeHandlesFingers) {
    const auto one = ControlObject::Create(), other = ControlObject::Create();
    EXPECT_TRUE(ControlManager::IsCanControl(*one));
    one->isControlled = true;
    EXPECT_TRUE(ControlManager::IsCanControl(*one));
    EXPECT_FALSE(ControlManager::IsCanControl(*other));
    one->isLocked(true);
    EXPECT_FALSE(ControlManager::IsCanControl(*one));
    one->isLocked(false);
}
