#include "game/characters/look/cloth_deployer.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/drawing/sprite_mask.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "engine/storage/data_folder.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/foundation/lru_manager.h"
#include "game/painting/doodling_data.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;

class Clothes : public PeopleFixture {};

TEST_F(Clothes, FollowTheOutfitAtFirst) {
    const DeployersGenerator& dad = Meet("Npc008");
    EXPECT_EQ(Shown(dad, "face"), "cloth003_face");
    EXPECT_EQ(Shown(dad, "beard"), "cloth001_beard");
    EXPECT_EQ(Shown(dad, "faD"), "cloth024_faD");
    EXPECT_EQ(Shown(dad, "body"), "cloth008_body");
    EXPECT_EQ(Shown(dad, "shoeL"), "cloth008_shoeL");
    // The mask of what is painted on the face has its shape.
    EXPECT_EQ(dad.sandboxObject()->object().FindBelow("SpriteMask")->Get<SpriteMask>()->sprite->name,
              "cloth003_face");
}

TEST_F(Clothes, FallInAnotherWayOnSomebodyWhoSits) {
    const DeployersGenerator& mum = Meet("Npc002");
    ClothDeployer& cloth = *mum.clothDeployer();
    cloth.ChangeCloth(1, false);
    EXPECT_EQ(Shown(mum, "skirtZ"), "cloth001_skirtZ");
    cloth.SitStandChange(true);
    EXPECT_EQ(Shown(mum, "skirtZ"), "cloth001_sit_skirtZ");

    mum.object().Get<Animator>()->SetBool(AnimatorHashIDs::sittingBool, true);
    cloth.ChangeCloth(2, false);
    EXPECT_EQ(Shown(mum, "legLQ"), "cloth002_sit_legLQ");
    EXPECT_EQ(Shown(mum, "legL"), "cloth002_legL");
    cloth.ChangeCloth(1, false);
    EXPECT_EQ(Shown(mum, "skirtZ"), "cloth001_sit_skirtZ");
    cloth.SitStandChange(false);
    EXPECT_EQ(Shown(mum, "skirtZ"), "cloth001_skirtZ");
}

TEST_F(Clothes, CanBePutOnSlowly) {
    const DeployersGenerator& mum = Meet("Npc002");
    mum.clothDeployer()->ChangeClothInList(9);
    EXPECT_EQ(Shown(mum, "skirtD"), "alpha0");
    Run(46);
    EXPECT_EQ(Shown(mum, "skirtD"), "cloth009_skirtD");
    mum.clothDeployer()->ChangeClothInList(2);
    mum.clothDeployer()->ChangeCloth(9, false);
    Run(46);
    EXPECT_EQ(Shown(mum, "skirtD"), "cloth009_skirtD");
}

TEST_F(Clothes, DyesRunOverAllPartsOfTheHair) {
    const DeployersGenerator& mia = Meet("Npc001");
    ClothDeployer& cloth = *mia.clothDeployer();
    cloth.ChangeHair(1, false);
    cloth.ChangeMultiHairColor(6, false);
    Run(1);
    Rect all;
    for (auto* part : mia.object().GetAllBelow<SkeletonRenderer>()) {
        const Mesh& mesh = *part->mesh();
        if (part->object().name().find("hair") == std::string::npos) continue;
        EXPECT_EQ(mesh.shaderUvs.size(), mesh.vertices.size()) << part->object().name();
        for (const Vec2 place : mesh.shaderUvs) all = all.With(place);
    }
    EXPECT_NEAR(all.min.y, 0, 0.05);
    EXPECT_NEAR(all.max.y, 1, 0.05);
    // A single picture tells enough by itself.
    cloth.ChangeHair(38, false);
    Run(1);
    for (auto* part : mia.object().GetAllBelow<SkeletonRenderer>())
        EXPECT_TRUE(part->mesh()->shaderUvs.empty());
}

TEST_F(Clothes, DyesKnowHairThatIsNotBrown) {
    const auto hueOf = [](int style) {
        const Ref<Material> hair = Material::Create();
        ClothManager::ChangeMultiColor(*hair, *ClothManager::FindDye(6), style);
        return hair->GetColor("_Own").r;
    };
    constexpr int cloud = 54, longHair = 1;
    EXPECT_EQ(hueOf(cloud), 209);
    EXPECT_EQ(hueOf(longHair), 0);
}

TEST_F(Clothes, HairNeedsAShaderOnlyWhereItIsDrawnInAnotherColour) {
    const DeployersGenerator& mia = Meet("Npc001");
    ClothDeployer& cloth = *mia.clothDeployer();
    const auto shaderWith = [&](int style) {
        cloth.ChangeHair(style, false);
        cloth.ChangeMultiHairColor(cloth.hairMatIndex(), false);
        return cloth.spineChange().TryGetMaterialBySlotName(ClothManager::faSlots[0])->shader();
    };
    const int own = cloth.npcConfig().Hair;
    EXPECT_EQ(shaderWith(own), "");
    EXPECT_EQ(shaderWith(own + 1), "HairDye");
    EXPECT_EQ(shaderWith(own), "");
}

TEST_F(Clothes, HideWithWhomTheyBelongTo) {
    const DeployersGenerator& mum = Meet("Npc002");
    SceneObject &root = mum.sandboxObject()->object(), &hand = *root.FindChild("HandL");
    SceneObject& cup = *SceneObject::Create("Cup", &hand);
    root.active(false);
    EXPECT_FLOAT_EQ(cup.localPosition().z, -200);
    EXPECT_FALSE(root.FindChild("AllItems")->active());
    root.active(true);
    EXPECT_FLOAT_EQ(cup.localPosition().z, 0);
    EXPECT_TRUE(root.FindChild("AllItems")->active());
    EXPECT_FLOAT_EQ(mum.object().FindChild("SpineLayers")->localScale().y, 0.7f);
}

TEST_F(Clothes, LeaveOutShoesForAMermaid) {
    EXPECT_FALSE(Meet("Npc013").object().Get<NpcTFMgr>()->shoes->active());
}

TEST_F(Clothes, CanBePainted) {
    const TemporaryFolder folder;
    const std::string picture =
        folder.Put("Body.png", Picture(100, 80, {255, 0, 0, 255}).EncodePng()).string();
    DataFolder::Open(folder.path);
    game::DoodlingDataInfo dress;
    dress.bodyPath = dress.armLeftPath = dress.armRightPath = picture;
    dress.bodyOffset = dress.armLOffset = {10, -20};
    dress.bodyOriginSize = dress.armLOriginSize = {800, 900};
    game::DoodlingData::Instance().UpdateDoodlingDataInfo("2", dress);

    const DeployersGenerator& mia = Meet("Npc001");
    mia.clothDeployer()->ChangeCloth(1, false);
    mia.clothDeployer()->ChangeCloth(2, true);
    EXPECT_EQ(Shown(mia, "skirtZ"), "alpha0");
    const auto place = [&](const char* slot) {
        return mia.object().Get<SpineAttachmentSwitchEx>()->TextureOf(slot)->place();
    };
    EXPECT_EQ(place("TSbody").min, Vec2(-0.4f, -0.6f));
    EXPECT_EQ(place("TSbody").max, Vec2(0.6f, 0.2f));
    EXPECT_EQ(place("TSarmL").max, Vec2(0.3f, 0.1f));
    mia.clothDeployer()->SitStandChange(true);
    EXPECT_EQ(place("TSbody").max, Vec2(0.6f, 0.2f));

    // A dress that is gone changes nothing.
    mia.clothDeployer()->ChangeCloth(7, true);
    EXPECT_TRUE(WasLogged("There is no painted dress 7"));
    EXPECT_EQ(place("TSbody").max, Vec2(0.6f, 0.2f));
    game::DoodlingData::Release();
    game::LRUManager::Release();
}
