#include "game/sandbox/records/sandbox_object_manager.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "tests/engine/error_lines.h"
#include "tests/game/sandbox/records/saved_world.h"

namespace game::Sandbox {

BEHAVIOUR(LieInBox);

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(SavedWorld, ThingsAreFoundWhereTheyWereLeft) {
    SandboxObject &box = Make("Box", {1, 2}), &cup = Make("Cup", {-3, 0.25f});
    Put(Make("Cup", {0, 0}), box);
    Extensions::UpdateExtraData(cup.objectSerializeInfo(), "color", std::string("red"));
    Manager::SerializeObjectAndBehaviour(cup, false, false);

    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Box(Cup) Cup");
    const SandboxObject& found = *Manager::FindObject("Cup.prefab_P003_0");
    EXPECT_EQ(found.localPosition(), Vec2(-3, 0.25f));
    EXPECT_EQ(found.order(), -250);
    EXPECT_EQ(Extensions::GetExtraData<std::string>(found.objectSerializeInfo(), "color"), "red");
}

TEST_F(SavedWorld, WhatIsCarriedAwayTakesAlongAllThatItHolds) {
    SandboxObject &bag = Make("Bag", {0, 1}), &box = Make("Box", {1, 1}), &cup = Make("Cup", {2, 1});
    Put(cup, box);
    Put(box, bag);
    // As a finger that carries it to the next page.
    Manager::currentScene(PageNumber::P004);
    Manager::SerializeObjectAndBehaviour(bag, true, false);
    for (int day = 0; day < 2; day++) {
        Restart(PageNumber::P003);
        EXPECT_EQ(Seen(), "");
        Restart(PageNumber::P004);
        EXPECT_EQ(Seen(), "Bag(Box(Cup))");
    }
    EXPECT_EQ(Manager::GetForeignObjectList().size(), 3U);

    Manager::currentScene(PageNumber::P003);
    Manager::SerializeObjectAndBehaviour(*Manager::FindObject("Bag.prefab_P003_0"), true, false);
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Bag(Box(Cup))");
    EXPECT_THAT(Manager::GetForeignObjectList(), IsEmpty());
}

}  // namespace game::Sandbox
