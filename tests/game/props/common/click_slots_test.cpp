// What answers a tap.
#include <cstdlib>

#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/frame/buttons/button_clickable.h"
#include "game/props/common/click_slot_to_switch_active_child.h"
#include "game/props/common/click_slot_to_switch_animator_child.h"
#include "game/props/common/click_slot_to_switch_scene.h"
#include "game/props/common/click_to_play_particle.h"
#include "game/props/common/custom_action_scene_switcher.h"
#include "game/props/common/play_skeleton_animation_on_enable.h"
#include "game/props/common/play_skeleton_animation_once.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct ClickSlots : PlayRoom {
    ClickSlots() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }
};

}  // namespace

TEST_F(ClickSlots, ShowTheNextLookAndKeepIt) {
    SandboxObject& lamp = Put("Lamp", {0, 2}, {.isFurniture = true});
    SandboxSlot& bulb = AddSlot(lamp, "Bulb", {0, 1}, {1, 1});
    for (const char* look : {"Off", "On", "Bright"}) SceneObject::Create(look, &bulb.object());
    auto& looks = *bulb.object().Add<ClickSlotToSwitchActiveChild>()->switchActiveChild;
    std::vector<int> told;
    looks.onSwitch.Add(&looks, [&](int index) { told.push_back(index); });
    const auto shown = [&] {
        std::string all;
        for (const SceneObject* look : bulb.object().children())
            if (look->active()) all += look->name();
        return all;
    };
    RunFrame();
    EXPECT_EQ(shown(), "Off");
    Tap({0, 3});
    Tap({0, 3});
    EXPECT_EQ(shown(), "Bright");
    const SandboxObjectDataT bright = lamp.objectSerializeInfo();
    Tap({0, 3});
    EXPECT_EQ(shown(), "Off");
    lamp.objectSerializeInfo() = bright;
    lamp.Deserialize();
    lamp.Deserialize();
    EXPECT_EQ(shown(), "Bright");
    EXPECT_EQ(told, (std::vector{0, 1, 2, 0, 2}));
}

TEST_F(ClickSlots, KeepTheLookAlsoOfWhatLiesDeeperInTheThing) {
    SandboxObject& mirror = Put("Mirror", {0, 2}, {.size = {1, 1}, .isFurniture = true});
    auto& faces = *SceneObject::Create("Faces", &mirror.mainSlot()->object())->Add<SwitchActiveChild>();
    for (const char* face : {"Kitten", "Lion"}) SceneObject::Create(face, &faces.object());
    mirror.mainSlot()->object().Add<ClickSlotToSwitchActiveChild>()->switchActiveChild = faces;
    RunFrame();
    faces.Switch();
    mirror.Serialize();
    faces.Switch();
    mirror.Deserialize();
    EXPECT_EQ(faces.currentIndex, 1);
}

TEST_F(ClickSlots, PlayTheNextStateAndKeepIt) {
    SandboxObject& toy = Put("Toy", {0, 2}, {.isFurniture = true});
    SandboxSlot& button = AddSlot(toy, "Button", {0, 1}, {1, 1});
    auto& action = *button.object().Add<ClickSlotToSwitchAnimatorChild>();
    action.animator = SceneObject::Create("House")->Add<Animator>();
    action.animator->controller(Resources::Load<Controller>("Contents/P001Main/Animations/Building"));
    action.animatorNames = {"Idle", "Opens"};
    RunFrame();
    Tap({0, 3});
    RunFrame();
    EXPECT_TRUE(action.animator->IsIn("Opens"));
    const SandboxObjectDataT open = toy.objectSerializeInfo();
    Tap({0, 3});
    EXPECT_EQ(action.currentIndex, 0);
    toy.objectSerializeInfo() = open;
    toy.Deserialize();
    RunFrame();
    EXPECT_TRUE(action.animator->IsIn("Opens"));
    action.animatorNames.pop_back();
    action.currentIndex = 0;
    toy.Deserialize();
    EXPECT_EQ(action.currentIndex, 0) << "there is no such state any more";
}

TEST_F(ClickSlots, LeadThroughDoorsOnce) {
    SandboxObject& house = Put("House", {0, 2}, {.isFurniture = true});
    SandboxSlot &door = AddSlot(house, "ClickSlot", {0, 1}, {1, 1}),
                &bubble = AddSlot(house, "Bubble", {0, 4}, {1, 1});
    const auto& icon = *SceneObject::Create("Sprite", &bubble.object())->Add<SpriteRenderer>();
    door.object().Add<ClickSlotToSwitchScene>()->pageNumber = game::PageNumber::P004;
    house.object().Add<CustomActionSceneSwitcher>();
    RunFrame();
    EXPECT_EQ(icon.sprite->texture->path, "Contents/Common/Textures/UI/Btn/NextBubble_P004.dyn");
    door.object().Get<ClickSlotToSwitchScene>()->pageNumber = game::PageNumber::None;

    game::ButtonClickable::lockers.insert(world);
    Tap({0, 6});
    EXPECT_TRUE(door.eventCollider()->enabled());
    game::ButtonClickable::lockers.clear();
    Tap({0, 6});
    EXPECT_FALSE(door.eventCollider()->enabled());
}

TEST_F(ClickSlots, LetSparksFlyUnderTheFinger) {
    SandboxObject& pot = Put("Pot", {0, 2}, {.isFurniture = true});
    auto& action = *AddSlot(pot, "Lid", {0, 1}, {2, 2}).object().Add<ClickToPlayParticle>();
    action.particlePath = "Particles/Prefabs/Common/Npc/ObjectOn.prefab";
    action.delayDestroy = 1;
    RunFrame();
    const auto sparks = [&] {
        std::vector<SceneObject*> all;
        for (SceneObject* child : pot.object().children())
            if (child->name() == "ObjectOn") all.push_back(child);
        return all;
    };
    Tap({0.5f, 3.5f});
    Tap({0, 3});
    ASSERT_EQ(sparks().size(), 1);
    EXPECT_NEAR(world->object().ToLocal(sparks()[0]->worldPosition()).x, 0.5f, 0.02f);
    action.playFreezing = false;
    Tap({0, 3});
    EXPECT_EQ(sparks().size(), 2);
}

TEST_F(ClickSlots, WindUpSkeletons) {
    SandboxObject& toy = Put("Toy", {0, 2}, {.isFurniture = true});
    SandboxSlot& key = AddSlot(toy, "Key", {0, 1}, {1, 1});
    key.object().active(false);
    key.object().Add<SkeletonBody>()->data(
        Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData.asset"));
    auto& player = *key.object().Add<SkeletonPlayer>();
    const auto& renderer = *key.object().Add<SkeletonRenderer>();
    auto& action = *key.object().Add<game::PlaySkeletonAnimationOnce>();
    action.skeletonAnimation = player;
    action.animationName = "aniIn";
    action.idleAnimationName = "aniIdle";
    action.spirteGO = SceneObject::Create("Still", &toy.object());
    action.hideSpineWhenIdle = true;
    action.canPlayWhenPlaying = false;
    key.object().active(true);
    RunFrame();
    Tap({0, 3});
    EXPECT_EQ(player.current(), "aniIn");
    EXPECT_TRUE(action.isPlaying());
    EXPECT_FALSE(action.spirteGO->active());
    Wait(3);
    EXPECT_EQ(player.current(), "aniIdle");
    EXPECT_FALSE(renderer.enabled());
    EXPECT_TRUE(action.spirteGO->active());
}

TEST_F(ClickSlots, SkeletonsPlayWheneverTheyAppear) {
    SceneObject& fish = *SceneObject::Create("Fish");
    fish.active(false);
    fish.Add<SkeletonBody>()->data(Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData.asset"));
    auto& player = *fish.Add<SkeletonPlayer>();
    auto& action = *fish.Add<game::PlaySkeletonAnimationOnEnable>();
    action.animationName = "aniIn";
    action.IdleAnimation = "aniIdle";
    for (int time = 0; time < 2; time++) {
        fish.active(true);
        RunFrame();
        EXPECT_EQ(player.current(), "aniIn");
        Wait(3);
        EXPECT_EQ(player.current(), "aniIdle");
        fish.active(false);
    }
}
