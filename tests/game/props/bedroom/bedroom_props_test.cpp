// The bedroom's own toys, as they stand in the room.
#include <gmock/gmock.h>

#include "engine/screen/picture.h"
#include "game/bridge/writable_files.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/wear/suit_deployer.h"
#include "game/painting/doodling_data.h"
#include "game/props/bedroom/custum_action_after_place_ashbin.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "tests/game/props/visited_room.h"

namespace game::Sandbox {

namespace {

struct BedroomProps : VisitedRoom {
    static void ThrowAway(SandboxObject& thing) {
        Put<SandBoxBehaviorContact>(thing, *Thing("Bin").mainSlot());
    }
};

}  // namespace

TEST_F(BedroomProps, TheClockRingsAnewWithEachTap) {
    Visit(PageNumber::P003);
    SandboxObject& clock = Thing("Clock");
    const SceneObject& minute = clock.object().NeedPath("Main/Minute");
    for (int tap = 0; tap < 2; tap++) {
        clock.mainSlot()->onClick()();
        EXPECT_EQ(minute.localRotation(), 0);
        Wait(0.1);
        EXPECT_LT(minute.localRotation(), -1);
        Wait(0.5);
    }
}

TEST_F(BedroomProps, TheHorseRocksWithWhatIsPutOnIt) {
    Visit(PageNumber::P003);
    const auto& player = Thing("ToyHorse").mainSlot()->object().Need<PlaySkeletonAnimationOnce>();
    EXPECT_FALSE(player.isPlaying());
    Put("TeddyBear", Thing("ToyHorse"), "Top");
    EXPECT_TRUE(player.isPlaying());
    // At the next visit it stands still.
    Visit(PageNumber::P003);
    EXPECT_TRUE(Scenes::Find("ToyHorse/OnIt/Top/TeddyBear"));
    EXPECT_FALSE(Thing("ToyHorse").mainSlot()->object().Need<PlaySkeletonAnimationOnce>().isPlaying());
}

TEST_F(BedroomProps, ACandleGoesOutInWater) {
    Visit(PageNumber::P006);
    SandboxObject& candle = *SandboxObjectManager::CreateObject("Contents/P003BedRoom/Prefabs/Candle.prefab",
                                                                &SandboxWorld::instance()->object());
    Wait(0.1);
    EXPECT_TRUE(Shows("Candle/Light/On"));
    for (int dive = 0; dive < 2; dive++) {
        Put("Candle", Thing("Fishtank"), "Inside");
        EXPECT_TRUE(Shows("Candle/Light/Off"));
    }
    candle.mainSlot()->onClick()();
    EXPECT_TRUE(Shows("Candle/Light/On"));
}

TEST_F(BedroomProps, TissuesAreAsGoodAsNewInTheirBox) {
    Visit(PageNumber::P003);
    SandboxObject& box = Thing("TissueBox");
    const std::vector<SandboxObject*> tissues = box.FindSlot("Container")->objects();
    ASSERT_EQ(tissues.size(), 3);
    for (const int left : {2, 1}) {
        EXPECT_TRUE(Shows("TissueBox/Main/Part"));
        Put<SandboxBehaviourPlace>(*tissues[left], *Thing("LowerShelf").FindSlot("Top"));
        Wait(0.5);
        EXPECT_EQ(Shows("TissueBox/Main/Part"), left > 1);
    }

    SandboxObject& used = *tissues.back();
    used.variety = "TissueUsed";
    used.object().NeedPath("Main/Wry").active(false);
    used.object().NeedPath("Main/Crease").active(true);
    Put<SandboxBehaviourPlace>(used, *box.FindSlot("Container"));
    Wait(0.5);
    EXPECT_EQ(used.variety, "TissueNotUse");
    EXPECT_TRUE(used.object().NeedPath("Main/Wry").active());
    EXPECT_FALSE(used.object().NeedPath("Main/Crease").active());
    EXPECT_TRUE(Shows("TissueBox/Main/Part"));
}

TEST_F(BedroomProps, LongDressesHangBesideEachOtherFromTheRail) {
    Visit(PageNumber::P003);
    DoodlingDataInfo coat;
    coat.bodyPath = PAVEN::WritableFiles::GetWritableFolderPath("Painted") + "Coat.png";
    PAVEN::WritableFiles::WriteFile(*coat.bodyPath, Picture(400, 700, {255, 0, 0, 255}).EncodePng());
    DoodlingData::Instance().UpdateDoodlingDataInfo("7", coat);
    SandboxSlot& bar = *Thing("ClothesRail").FindSlot("Top");
    SandboxObject* suit = bar.objects().front();
    bar.RemoveObject(*suit, nullptr);
    Destroy(&suit->object());
    const Vec2 free = Vec2(bar.object().worldPosition()) - Vec2(1.2f, 0);

    std::vector<float> places;
    for (int i = 0; i < 2; i++) {
        SandboxObject& dress = *SandboxObjectManager::CreateObject(
            "Contents/Common/Prefabs/Suit/Diy/Suit.prefab", &SandboxWorld::instance()->object());
        Characters::DeployersGenerator::Of(dress)->Get<Characters::SuitDeployer>()->SuitInit(7, false);
        dress.object().worldPosition(free);
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(bar, dress)->Start();
        Wait(1);
        EXPECT_FLOAT_EQ(dress.localPosition().y, 0);
        places.push_back(dress.localPosition().x);
    }
    EXPECT_GT(std::abs(places[1] - places[0]), 0.2f) << "the first one is still seen";
}

TEST_F(BedroomProps, FingersFeelEachMaskWhereItsPacketIsSeen) {
    Visit(PageNumber::P003);
    const Vec2 packet = Thing("FaciaMask1").object().NeedBelow("Packet").worldPosition();
    EXPECT_TRUE(Thing("FaciaMask1").mainSlot()->Covers(packet));
    EXPECT_FALSE(Thing("FaciaMask2").mainSlot()->Covers(packet));
}

TEST_F(BedroomProps, AQuiltThatIsPulledWakesTheSleeper) {
    Visit(PageNumber::P003);
    SandboxObject &bed = Thing("Bed"), &person = Thing("Npc001");
    Put<SandboxBehaviourSleep>(person, *bed.FindSlot("Bed"));
    Wait(1);
    const auto& face = *Characters::DeployersGenerator::Of(person)->animatorDeployer();
    EXPECT_TRUE(face.isSleeping());
    bed.FindSlot("QuiltEnd")->onClick()();
    EXPECT_FALSE(face.isSleeping());
    Wait(3.2);
    EXPECT_TRUE(face.isSleeping());
}

TEST_F(BedroomProps, ASleepersWingsLieBesideTheBed) {
    Visit(PageNumber::P003);
    Put<SandboxBehaviourSleep>(Thing("Npc001"), *Thing("Bed").FindSlot("Bed"));
    Wait(1);
    const SandboxObject& wings = Thing("Wings1");
    ASSERT_TRUE(wings.belongSlot);
    EXPECT_EQ(wings.belongSlot->slotTag, SandboxSlot::SlotTag::Ground);
    EXPECT_LT(wings.mainSlot()->eventCollider()->bounds().max.x,
              Thing("Bed").mainSlot()->eventCollider()->bounds().min.x + 0.3f);
}

TEST_F(BedroomProps, ThreeSleepInTheBedEachInTheNearestFreePlace) {
    Visit(PageNumber::P003);
    SandboxObject& bed = Thing("Bed");
    const float left = bed.FindSlot("Bed2")->object().worldPosition().x;
    SandboxObject* people[] = {&Thing("Npc001"), &Thing("Npc002"), &Thing("GingerbreadMan")};
    people[2]->configs.sleep.isGiver = true;
    for (const char* place : {"Bed2", "Bed", "Bed3"}) {
        SandboxObject& person =
            *people[bed.FindSlot("Bed")->objectCount() + bed.FindSlot("Bed2")->objectCount()];
        person.object().worldPosition(Vec2(left - 0.2f, 2));
        for (SandboxSlot* slot : bed.slots())
            if (slot->slotTag == SandboxSlot::SlotTag::Bed)
                EXPECT_EQ(
                    SandboxBehaviourManager::GetBehaviour<SandboxBehaviourSleep>(*slot, person)->IsEnabled(),
                    slot->object().name() == place)
                    << place << ", " << slot->object().name();
        Put<SandboxBehaviourSleep>(person, *bed.FindSlot(place));
    }
}

TEST_F(BedroomProps, TheBinSwallowsThingsWithAllThatTheyHold) {
    Visit(PageNumber::P003);
    SandboxObject& basket = Thing("Basket");
    const Vec2 firstPlace = basket.localPosition();
    // Another one is made in play, and both are thrown away at once.
    SandboxObject& second = *SandboxObjectManager::CreateObject("Contents/P003BedRoom/Prefabs/Basket.prefab",
                                                                &SandboxWorld::instance()->object());
    SandboxObjectManager::MarkObjectCreatedType(second, CreatedType::New);
    Put("TeddyBear", basket, "Inside");
    Put("Apple", second, "Inside");
    basket.localPosition({3, 0.5f});
    SandboxObjectManager::SerializeObjectAndBehaviour(basket, true, false);
    const Ref<SandboxObject> both[] = {basket, second};
    for (const auto& each : both) ThrowAway(*each);
    Wait(0.2);
    // No other finger catches them.
    EXPECT_FALSE(basket.Interactive());
    EXPECT_FALSE(basket.dragPredicate());
    Wait(1);
    for (const auto& each : both) EXPECT_FALSE(each);

    for (const bool isKilled : {false, true}) {
        if (isKilled) SandboxObjectManager::Reload();
        Visit(PageNumber::P003);
        EXPECT_EQ(Thing("Basket").localPosition(), firstPlace);
        EXPECT_TRUE(Scenes::Find("Basket/Inside/TeddyBear"));
        EXPECT_TRUE(Scenes::Find("LowerShelf/Top/Apple"));
        EXPECT_EQ(std::ranges::count(SandboxObjectManager::objects(), "Basket", &SandboxObject::variety), 1);
    }
}

TEST_F(BedroomProps, WhatTheBinTookOutOfTheChestIsBackAtItsPlaceBetweenTheOthers) {
    Visit(PageNumber::P003);
    const Vec2 firstPlace = Thing("TRex").localPosition();
    ThrowAway(Thing("TRex"));
    Wait(1);
    ASSERT_FALSE(Scenes::Find("TRex"));
    Visit(PageNumber::P003);
    EXPECT_EQ(Thing("TRex").localPosition(), firstPlace);
    EXPECT_EQ(Thing("ToyChest").FindSlot("Top")->objects(),
              (std::vector{&Thing("Robot"), &Thing("TRex"), &Thing("Rocket")}));
}

TEST_F(BedroomProps, TheBinSpitsOutWhoIsAliveAndWhatHoldsThem) {
    Visit(PageNumber::P003);
    SandboxObject &person = Thing("Npc001"), &basket = Thing("Basket");
    const auto& bin = Thing("Bin").object().Need<CustumActionAfterPlaceAshbin>();
    Put("GingerbreadMan", basket, "Inside");
    ThrowAway(basket);
    Wait(0.3);
    EXPECT_TRUE(bin.par3->playing());
    EXPECT_FALSE(bin.par1->playing());
    ThrowAway(person);
    Wait(0.1);
    EXPECT_TRUE(bin.par1->playing() && bin.par2->playing());
    Wait(3);
    for (const SandboxObject* each : {&person, &basket}) {
        EXPECT_EQ(each->localScale(), each->initialLocalScale());
        EXPECT_TRUE(each->Interactive() && !each->dragPredicate);
        EXPECT_EQ(each->belongSlot->object().name(), "Ground");
    }
    EXPECT_TRUE(Scenes::Find("Basket/Inside/GingerbreadMan"));
}

TEST_F(BedroomProps, TheBinSpitsOutWhatTheChildHasPainted) {
    Visit(PageNumber::P003);
    const Ref<SandboxObject> dress = SandboxObjectManager::CreateObject(
        "Contents/Common/Prefabs/Suit/Diy/Suit.prefab", &SandboxWorld::instance()->object());
    Wait(0.1);
    ThrowAway(*dress);
    Wait(3);
    ASSERT_TRUE(dress);
    EXPECT_EQ(dress->localScale(), dress->initialLocalScale());
}

}  // namespace game::Sandbox
