// What people put on, take off, and still wear the next day.
#include "game/characters/wear/sandbox_behaviour_wear.h"

#include "engine/ui/ui_rect.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/game/characters/people_fixture.h"

namespace game::Characters {

using namespace Sandbox;

namespace {

class WearTest : public PeopleFixture {
 protected:
    WearTest() : world(*SceneObject::Create("SandboxWorld")) {
        UiRect::Of(world).size({40, 10.8f});
        world.Add<SandboxWorld>();
        person = &Make("Npc/Npc002");
    }
    ~WearTest() override {
        SandboxBehaviourManager::Clear();
        SandboxObjectManager::ClearObjects();
    }

    SandboxObject& Make(const std::string& name) const {
        return Resources::Load<Template>("Contents/Common/Prefabs/" + name)
            ->Make(&world)
            ->Need<SandboxObject>();
    }
    SandboxBehaviour& Between(std::string_view slot, SandboxObject& thing) const {
        return *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourWear>(*person->FindSlot(slot), thing);
    }

    SceneObject& world;
    SandboxObject* person = nullptr;
};

}  // namespace

TEST_F(WearTest, WhatWasWornYesterdayIsWornAgain) {
    SandboxObject &suit = Make("DressUp/Suit003"), &hat = Make("DressUp/HeadWear2");
    Between("Suit", suit).DeserializeStart();
    Between("HeadWear", hat).DeserializeStart();
    Run(20);
    EXPECT_FALSE(suit.mainSlot()->object().active()) << "only the person is to be seen, dressed in it";
    EXPECT_FALSE(hat.sortingGroup().enabled()) << "its pictures lie before and behind the head";
}

TEST_F(WearTest, AHatIsAsLargeOnceItIsLetGoAsItIsTomorrow) {
    Run(20);
    SandboxObject& hat = Make("DressUp/HeadWear2");
    auto& carried = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*hat.mainSlot(), hat);
    carried.Start();
    Run(20);
    carried.End();
    Between("HeadWear", hat).Start();
    Run(20);
    EXPECT_EQ(hat.localScale(), Vec2(1, 1));
}

TEST_F(WearTest, ANewSuitThrowsTheOldOneBesideItsWearer) {
    Run(20);
    // Nobody's clothes fall out of the world.
    for (const float edge : {0.f, 19.8f}) {
        person->localPosition({edge, 1});
        SandboxObject &old = Make("DressUp/Suit003"), &next = Make("DressUp/Suit007");
        Between("Suit", old).Start();
        Between("Suit", next).Start();
        Run(60);
        EXPECT_EQ(old.belongSlot, nullptr);
        EXPECT_TRUE(old.mainSlot()->object().activeInScene());
        EXPECT_NEAR(std::abs(old.localPosition().x - edge), 1.7f, 0.01f);
        EXPECT_LT(old.localPosition().x, 20);
        EXPECT_EQ(person->FindSlot("Suit")->objects(), std::vector{&next});
    }
}

}  // namespace game::Characters
