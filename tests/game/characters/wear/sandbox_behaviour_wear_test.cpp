// What people put on, take off, and still wear the next day.
#include "game/characters/wear/sandbox_behaviour_wear.h"
#include "game/characters/wear/sandbox_behaviour_erase.h"

#include "engine/drawing/mesh_renderer.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/storage/data_folder.h"
#include "engine/ui/ui_rect.h"
#include "game/characters/wear/animated_mesh_animator.h"
#include "game/characters/wear/suit_deployer.h"
#include "game/foundation/lru_manager.h"
#include "game/painting/doodling_data.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/characters/people_fixture.h"

namespace game::Characters {

using namespace Sandbox;

namespace {

class WearTest : public PeopleFixture {
 protected:
    WearTest() : world(*SceneObject::Create("SandboxWorld")) {
        UiRect::Of(world).size({40, 10.8f});
        world.Add<SandboxWorld>();
        person = &Make("Common/Prefabs/Npc/Npc002");
    }
    ~WearTest() override {
        SandboxBehaviourManager::Clear();
        SandboxObjectManager::ClearObjects();
    }

    SandboxObject& Make(const std::string& name) const {
        return Resources::Load<Template>("Contents/" + name)->Make(&world)->Need<SandboxObject>();
    }
    SandboxBehaviour& Between(std::string_view slot, SandboxObject& thing) const {
        return *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourWear>(*person->FindSlot(slot), thing);
    }

    SceneObject& world;
    SandboxObject* person = nullptr;
};

}  // namespace

TEST_F(WearTest, WhatWasWornYesterdayIsWornAgain) {
    SandboxObject &suit = Make("Common/Prefabs/DressUp/Suit003"),
                  &hat = Make("Common/Prefabs/DressUp/HeadWear2"),
                  &tiger = Make("Common/Prefabs/DressUp/FacePainting1"),
                  &wings = Make("Common/Prefabs/DressUp/Wings1");
    Between("Suit", suit).DeserializeStart();
    Between("HeadWear", hat).DeserializeStart();
    Between("FacePainting", tiger).DeserializeStart();
    Between("Wings", wings).DeserializeStart();
    Run(20);
    EXPECT_FALSE(suit.mainSlot()->object().active()) << "only the person is to be seen, dressed in it";
    EXPECT_FALSE(hat.sortingGroup().enabled()) << "its pictures lie before and behind the head";
    EXPECT_TRUE(tiger.object().FindBelow("sprite")->Get<SpriteRenderer>()->isFramed)
        << "paint ends where the face does";
    const auto depth = [](const SandboxObject& thing) {
        return thing.mainSlot()->object().worldPosition().z;
    };
    EXPECT_GT(depth(wings), depth(*person)) << "fingers on the person don't take them off";
}

TEST_F(WearTest, PaintEndsWhereTheFaceDoesAlsoInTheCart) {
    SandboxObjectMaskable::GetMaskable(*person).SetMask(MaskMode::Inside, false, true);
    SandboxObject& tiger = Make("Common/Prefabs/DressUp/FacePainting1");
    Between("FacePainting", tiger).DeserializeStart();
    Run(20);
    const auto& paint = tiger.object().NeedBelow("sprite").Need<SpriteRenderer>();
    EXPECT_TRUE(paint.isFramed);
    EXPECT_EQ(paint.mask, MaskMode::Inside);
}

TEST_F(WearTest, AHatIsAsLargeOnceItIsLetGoAsItIsTomorrow) {
    Run(20);
    SandboxObject& hat = Make("Common/Prefabs/DressUp/HeadWear2");
    auto& carried = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*hat.mainSlot(), hat);
    carried.Start();
    Run(20);
    carried.End();
    Between("HeadWear", hat).Start();
    Run(20);
    EXPECT_EQ(hat.localScale(), Vec2(1, 1));
}

TEST_F(WearTest, AHatIsTakenWhereItShowsAlsoOnAHead) {
    const auto shownAt = [](SandboxObject& hat, Vec2 part) {
        const auto& shown = hat.object().NeedBelow("HeadWear_upper").Need<SpriteRenderer>();
        // Until its picture has been read, all of it counts.
        shown.sprite->texture->Read();
        const Vec2 place = shown.worldBounds().min + shown.worldBounds().size() * part;
        return hat.DistanceTo(place) == 0 && hat.mainSlot()->Covers(place);
    };
    SandboxObject &crown = Make("Common/Prefabs/DressUp/HeadWear2"),
                  &helmet = Make("Common/Prefabs/DressUp/HeadWear9");
    for (const bool isWorn : {false, true}) {
        if (isWorn) Between("HeadWear", crown).Start();
        Run(30);
        EXPECT_TRUE(shownAt(crown, {0.5f, 0.5f})) << isWorn;
        EXPECT_TRUE(shownAt(crown, {0.5f, 0.1f})) << isWorn;
        EXPECT_FALSE(shownAt(crown, {0.02f, 0.98f})) << isWorn;
        EXPECT_FALSE(shownAt(crown, {0.5f, 1.1f})) << isWorn;
    }
    Between("HeadWear", helmet).Start();
    Run(30);
    EXPECT_FALSE(shownAt(helmet, {0.5f, 0.3f})) << "a face looks out there";
    EXPECT_TRUE(shownAt(helmet, {0.5f, 0.85f}));
}

TEST_F(WearTest, CurlersAreTakenWhereTheyShowAndLeaveTheHairAsItWas) {
    SandboxObject& curlers = Make("P003BedRoom/Prefabs/Dressing/Hairroll_P003_001");
    const SceneObject& hair = person->object().NeedBelow("hair2");
    Run(20);
    ASSERT_TRUE(hair.active());
    Between("Hairroll", curlers).Start();
    Run(30);
    EXPECT_FALSE(hair.active());
    const auto& shown = person->object().NeedBelow("Hairroll").NeedBelow("Sprite1").Need<SpriteRenderer>();
    shown.sprite->texture->Read();
    const Rect area = shown.worldBounds();
    EXPECT_EQ(curlers.DistanceTo(area.min + area.size() * Vec2(0.5f, 0.8f)), 0);
    person->FindSlot("Hairroll")->RemoveObject(curlers, &world);
    curlers.currentBehaviour->End();
    EXPECT_TRUE(hair.active());
}

TEST_F(WearTest, AHatBouncesAndIsAsLargeAsBefore) {
    SandboxObject& hat = Make("Common/Prefabs/DressUp/HeadWear2");
    Between("HeadWear", hat).DeserializeStart();
    Run(20);
    const Vec2 worn = hat.localScale();
    for (const int frames : {10, 60}) {
        hat.mainSlot()->onClick()();
        Run(frames);
    }
    EXPECT_EQ(hat.localScale(), worn);
}

TEST_F(WearTest, ToolsChangeHowSomebodyLooksWhileTheyAreHeldThere) {
    Run(20);
    const DeployersGenerator& look = *DeployersGenerator::Of(*person);
    const auto hold = [&](const char* name, std::string_view at, Vec2 from) {
        SandboxObject& tool = Make(name);
        tool.object().worldPosition(Vec2(person->FindSlot(at)->object().worldPosition()) - from);
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*tool.mainSlot(), tool)->Start();
        Run(40);
    };
    hold("P003BedRoom/Prefabs/Dressing/Lipstick_P003_6", "Lips", {0, 0.6f});
    EXPECT_EQ(look.animatorDeployer()->LipstickIndex(), 6);
    hold("P003BedRoom/Prefabs/Dressing/Hairdye_P003_3", "Hair", {0, 1});
    EXPECT_EQ(look.clothDeployer()->hairMatIndex(), 3);
    // Who is in a hurry gets it, too.
    auto& dyes = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourErase>(
        *person->FindSlot("Hair"), Make("P003BedRoom/Prefabs/Dressing/Hairdye_P003_1"));
    dyes.Enter();
    dyes.End();
    Run(60);
    EXPECT_EQ(look.clothDeployer()->hairMatIndex(), 3) << "it was only carried over them";
    dyes.Enter();
    dyes.Start();
    EXPECT_EQ(look.clothDeployer()->hairMatIndex(), 1);
}

TEST_F(WearTest, ANewSuitThrowsTheOldOneBesideItsWearer) {
    Run(20);
    // Nobody's clothes fall out of the world.
    for (const float edge : {0.f, 19.8f}) {
        person->localPosition({edge, 1});
        SandboxObject &old = Make("Common/Prefabs/DressUp/Suit003"),
                      &next = Make("Common/Prefabs/DressUp/Suit007");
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

TEST_F(WearTest, SuitsLieFoldedAndAreFlatWhileTheyAreCarried) {
    SandboxObject& suit = Make("Common/Prefabs/DressUp/Suit003");
    // Far from whoever would put it on.
    suit.localPosition({10, 1});
    const SceneObject &flat = suit.object().NeedBelow("drag"), &folded = suit.object().NeedBelow("fold");
    const auto& cloth = folded.Need<AnimatedMeshAnimator>();
    EXPECT_TRUE(folded.active());
    EXPECT_FALSE(flat.active());
    // The second time, it is picked up while it still folds.
    for (int time = 0; time < 2; time++) {
        auto& carried = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*suit.mainSlot(), suit);
        carried.Start();
        Run(2);
        EXPECT_TRUE(flat.active());
        EXPECT_FALSE(folded.active());
        carried.End();
        Run(10);
        EXPECT_TRUE(folded.active());
        EXPECT_EQ(cloth.Status(), AnimatedMeshAnimator::Playing);
        EXPECT_LT(cloth.progress(), 0.5f);
    }
    Run(40);
    EXPECT_EQ(cloth.Status(), AnimatedMeshAnimator::None);
}

TEST_F(WearTest, PaintedDressesLieFoldedToo) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const auto paint = [&](const char* name, int width) {
        return folder.Put(name, Picture(width, 80, {255, 0, 0, 255}).EncodePng()).string();
    };
    DoodlingDataInfo dress;
    dress.skirtPath = paint("Skirt.png", 100);
    dress.bodyPath = paint("Body.png", 50);
    dress.armLeftPath = dress.armRightPath = paint("Arm.png", 40);
    DoodlingData::Instance().UpdateDoodlingDataInfo("2", dress);

    SandboxObject& suit = Make("Common/Prefabs/DressUp/Suit003");
    DeployersGenerator& generator = *DeployersGenerator::Of(suit);
    generator.diyDress = true;
    const SceneObject& folded = suit.object().NeedBelow("fold");
    // Painted over, it stays as large as it was.
    for (int time = 0; time < 2; time++) {
        generator.Get<SuitDeployer>()->SuitInit(2, false);
        EXPECT_TRUE(folded.active());
        EXPECT_FLOAT_EQ(folded.localScale().x, 0.0042f);
    }
    // Sleeves lie over the body, as they were painted, and under the skirt that is folded over them.
    auto& cloth = folded.Need<MeshRenderer>();
    const auto orderOf = [&](const char* part) {
        return suit.object().NeedBelow("drag").NeedPath(part).Need<SpriteRenderer>().order();
    };
    for (const char* sleeve : {"ArmL", "ArmR"}) {
        EXPECT_GT(orderOf(sleeve), orderOf("Sprite"));
        EXPECT_LT(orderOf(sleeve), cloth.order());
    }
    EXPECT_EQ(cloth.material(0).GetTexture("_MainTex")->width(), static_cast<int>(50 * wornSize));
    EXPECT_EQ(cloth.material(1).GetTexture("_MainTex")->width(), static_cast<int>(100 * wornSize));
    DoodlingData::Release();
    LRUManager::Release();
}

}  // namespace game::Characters
