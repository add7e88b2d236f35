// The seagull with her balls, gifts, and the garden's small things.
#include <gmock/gmock.h>

#include "game/foundation/notification_center.h"
#include "game/props/common/change_food_state.h"
#include "game/props/common/switch_active_child.h"
#include "game/props/garden/click_slot_seagull_ball.h"
#include "game/props/pet_room/click_ball.h"
#include "game/sandbox/light/global_particle.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game;
using namespace game::Sandbox;

namespace {

class Garden : public PetFixture {
 protected:
    Garden() {
        SandboxObjectManager::currentScene(PageNumber::P004);
        AddGround();
    }
    ~Garden() override { SandboxObjectManager::currentScene(PageNumber::None); }

    SandboxObject& Plant(const std::string& name, Vec2 place) const {
        return Make("Contents/P004Garden/Prefabs/" + name, place);
    }
    static SandboxObject* Last() { return SandboxObjectManager::objects().back(); }
    static void TapOn(const SandboxObject& thing, std::string_view slot) { thing.FindSlot(slot)->onTap(); }
    static std::string ShownIn(const SandboxObject& thing, std::string_view switcher) {
        for (const SceneObject* look : thing.object().NeedBelow(switcher).children())
            if (look->active()) return look->name();
        return "";
    }
};

}  // namespace

TEST_F(Garden, TheSeagullLaysWhatSheHidesAndThenNewBalls) {
    SandboxObject& seagull = Plant("Building/Seagull", {0, 2});
    SandboxObject& hidden = Plant("SeagullBall/Obj_P004_SeagullBallGift", {5, 1});
    PutInto(seagull, "BallsContainer", hidden);
    const size_t before = SandboxObjectManager::objects().size();

    TapOn(seagull, "Main");
    Wait(0.5);
    TapOn(seagull, "Main");
    Wait(3);
    EXPECT_EQ(SandboxObjectManager::objects().size(), before);
    EXPECT_TRUE(hidden.object().activeInScene());
    EXPECT_LT(At(hidden).y, 2);
    EXPECT_FALSE(hidden.object().GetBelow<ClickBall>());

    TapOn(seagull, "Main");
    Wait(3);
    ASSERT_EQ(SandboxObjectManager::objects().size(), before + 1);
    const SandboxObject& ball = *Last();
    EXPECT_TRUE(ball.object().GetBelow<ClickBall>());
    EXPECT_EQ(ball.objectSerializeInfo().CreatedType, CreatedType::New);
}

TEST_F(Garden, AnUnpackedGiftIsAlsoKnownFromOlderSaves) {
    const std::string older = "Main_P004.ClickSlotGiftBox", today = "GiftBox001_P004.ClickSlotGiftBox";
    SandboxObject& box = Plant("Object/GiftBox001", {4, 1});
    auto& wrapping = *box.object().GetBelow<ClickSlotSeagullBall>();
    SandboxObjectDataT& record = box.objectSerializeInfo();
    box.Serialize();
    EXPECT_EQ(Extensions::GetExtraData<bool>(record, today), false);
    record.ExtraDatas.clear();
    Extensions::UpdateExtraData(record, older, true);
    box.Deserialize();
    EXPECT_EQ(wrapping.giftPrefab, "");
    box.Serialize();
    EXPECT_EQ(Extensions::GetExtraData<bool>(record, today), true);
}

TEST_F(Garden, AGiftTakesThePlaceOfItsBoxAlsoInAHand) {
    SandboxObject& child = Put("Child", {0, 1}, {.isFurniture = true});
    SandboxSlot& hand = AddSlot(child, "HandL", {0, 1}, {1, 1}, SandboxSlot::SlotTag::Hand);
    for (const bool isHeld : {true, false}) {
        SandboxObject& box = Plant("Object/GiftBox001", {4, 1});
        if (isHeld) PutInto(child, "HandL", box, "Sandbox.SandboxBehaviourHold");
        TapOn(box, "Main");
        Wait(1);
        SandboxObject& gift = *Last();
        EXPECT_EQ(gift.object().name(), "Windmill");
        EXPECT_EQ(box.belongSlot, gift.mainSlot());
        EXPECT_FALSE(box.object().activeInScene());
        EXPECT_EQ(gift.belongSlot == &hand, isHeld);
        if (!isHeld) EXPECT_NEAR(At(gift).x, 4, 0.1);
    }
}

TEST_F(Garden, ALeafOnTheWaterEmptiesAndLocksWhatItCarries) {
    SandboxObject &rack = Plant("Building/FloatingRack", {0, 1}),
                  &basket = Make("Contents/P003BedRoom/Prefabs/Basket", {5, 1}),
                  &duck = Make("Contents/Common/Prefabs/Toys/Duck", {8, 1});
    PutInto(basket, "Inside", duck);
    duck.localScale({0.5f, 0.5f});
    PutInto(rack, "Top", basket);
    EXPECT_NE(duck.belongSlot, basket.FindSlot("Inside"));
    EXPECT_EQ(duck.localScale(), duck.initialLocalScale());
    EXPECT_FALSE(basket.Interactive());
    basket.currentBehaviour->End();
    EXPECT_TRUE(basket.Interactive());
}

TEST_F(Garden, WeatherBallsBringTheirWeatherAndTakeItAway) {
    Make("Contents/Common/Prefabs/Outdoors/GlobalParticle", {0, 0});
    SandboxObject &rain = Plant("Object/WeatherBall", {-3, 8}), &snow = Plant("Object/WeatherBall", {3, 8}),
                  &pond = Plant("Building/Pond", {0, 1});
    rain.object().name("Obj_P004_001_WeatherBall");
    snow.object().name("Obj_P004_002_WeatherBall");
    const auto playing = [] { return GlobalParticle::instance()->playingParticlePath(); };

    TapOn(rain, "Ball");
    EXPECT_THAT(playing(), testing::EndsWith("P004_Sence001.prefab"));
    EXPECT_EQ(ShownIn(pond, "PartilcesSwitcher"), "Rain");
    EXPECT_FALSE(rain.Interactive());
    TapOn(snow, "Ball");
    EXPECT_THAT(playing(), testing::EndsWith("P004_Sence002.prefab"));
    Wait(3);
    EXPECT_TRUE(snow.Interactive());
    TapOn(snow, "Ball");
    EXPECT_EQ(playing(), "");
    EXPECT_EQ(ShownIn(pond, "PartilcesSwitcher"), "None");

    Framework::NotificationCenter::Post(NotificationName::OnWeatherChanged, 9);
    EXPECT_EQ(ShownIn(pond, "PartilcesSwitcher"), "");
}

TEST_F(Garden, TheSwingMovesUntilAllHaveLeft) {
    SandboxObject &swing = Plant("Building/Swing", {0, 3}),
                  &duck = Make("Contents/Common/Prefabs/Toys/Duck", {5, 1}),
                  &child = Put("Child", {8, 1}, {.variety = "Adult"});
    child.configs.sit.isGiver = true;
    PutInto(swing, "Container", duck);
    PutInto(swing, "HumanContainer", child, "Sandbox.SandboxBehaviourSit");
    EXPECT_EQ(ShownIn(swing, "Switcher"), "Open");
    for (SandboxObject* each : {&duck, &child}) {
        EXPECT_EQ(ShownIn(swing, "Switcher"), "Open");
        each->belongSlot->RemoveObject(*each, &world->object());
        each->currentBehaviour->End();
    }
    EXPECT_EQ(ShownIn(swing, "Switcher"), "Close");
}

TEST_F(Garden, TheStoveSteamsWhileItBurnsUnderSomething) {
    SandboxObject &stove = Plant("Building/Stove", {0, 1}),
                  &corn = Make("Contents/Common/Prefabs/Toys/Corn", {5, 1});
    const SceneObject& steam = stove.object().NeedBelow("Steam");
    const auto& food = corn.mainSlot()->Need<ChangeFoodState>();
    PutInto(stove, "Container", corn);
    EXPECT_FALSE(steam.active() || food.BeginBBQ());
    TapOn(stove, "Light");
    Wait(0.1);
    EXPECT_TRUE(steam.active() && food.BeginBBQ());
    EXPECT_EQ(food.CurrentState(), ChangeFoodState::BBQ);
    TapOn(stove, "Light");
    Wait(0.1);
    EXPECT_FALSE(steam.active() || food.BeginBBQ());
}

TEST_F(Garden, ClosedGrassHidesAndTakesNothing) {
    SandboxObject& grass = Plant("Building/Grass", {0, 1});
    const SceneObject& blades = grass.object().NeedBelow("Left");
    const SandboxSlot& nest = *grass.FindSlot("Container");
    Wait(1.5);
    EXPECT_FALSE(nest.Interactive());
    const float closed = blades.localPosition().x;
    TapOn(grass, "Switcher");
    Wait(1.5);
    EXPECT_TRUE(nest.Interactive());
    EXPECT_LT(blades.localPosition().x, closed - 0.5f);
}
