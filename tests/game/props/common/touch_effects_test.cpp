// What carried things do to those whom they touch.
#include "engine/scene/blueprint.h"
#include "game/props/common/custom_action_play_particle.h"
#include "game/props/common/custum_action_after_drag_and_play_particle.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct TouchEffects : PlayRoom {
    TouchEffects() {
        hair.object().name("ParticleHair");
        SceneObject::Create("Crown", &person.object())->localPosition(Vec2(0, 4));
        scent = new Template(Blueprint::OfTemplate(ReadJson("{}"), "Scent"));
        scent->path = "Scent.prefab";
        tool.configs.contact.isContact = true;
        mist->active(false);
    }

    SandBoxBehaviorContact& touch() {
        return *SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(hair, tool);
    }

    SandboxObject& person = Put("Mum", {4, 0}, {.size = {1, 3}, .isFurniture = true, .variety = "Adult"});
    SandboxSlot& hair = AddSlot(person, "Hair", {0, 2}, {2, 2}, SandboxSlot::SlotTag::Contact);
    SandboxObject& tool = Put("Perfume", {0, 0});
    SceneObject* mist = SceneObject::Create("Mist", &tool.object());
    Ref<Template> scent;
};

}  // namespace

TEST_F(TouchEffects, ScentStaysForAWhile) {
    auto& perfume = *tool.object().Add<CustomActionPlayParticle>();
    perfume.contactNodeList.resize(2);
    perfume.contactNodeList[0].variety = "Pet";
    auto& node = perfume.contactNodeList[1];
    node.variety = "Adult";
    node.responseSlot = "ParticleHair";
    node.receiverParticle = node.giverParticle = scent;
    node.receiverDelayDestroy = 1;
    node.receiverParticlePoint = "Crown";
    perfume.draggingParticle = mist;
    perfume.draggingPlayDelay = 0.3f;

    Press({0, 0.5f});
    Move({4, 2}, 6);
    EXPECT_FALSE(mist->active());
    Wait(0.3);
    EXPECT_TRUE(mist->active());
    const Ref<SceneObject> first = person.object().FindChild("Scent");
    ASSERT_TRUE(first);
    EXPECT_EQ(Vec2(first->localPosition()), Vec2(0, 4));
    EXPECT_TRUE(tool.object().FindChild("Scent"));
    Move({0, 2});
    Wait(0.3);
    EXPECT_TRUE(first) << "it lingers";
    EXPECT_FALSE(tool.object().FindChild("Scent"));
    Move({4, 2});
    Wait(0.2);
    EXPECT_FALSE(first) << "a new one takes its place";
    EXPECT_TRUE(person.object().FindChild("Scent"));
    Release();
    EXPECT_FALSE(mist->active());
    Wait(1.1);
    EXPECT_FALSE(person.object().FindChild("Scent"));
    EXPECT_NEAR(At(tool).y, 0.5f, 0.01f) << "it does not stay there";
}

TEST_F(TouchEffects, ADryerBlowsAsLongAsItTouches) {
    auto& dryer = *tool.object().Add<CustumActionAfterDragAndPlayParticle>();
    dryer.filterList = {{"Adult", "ParticleHair"}};
    dryer.dragParticleRoot = mist;
    dryer.particleOnReceiver = scent;
    dryer.particleOnGiver = SceneObject::Create("Gust", &tool.object());
    dryer.particleOnGiver->active(false);
    RunFrame();

    Press({0, 0.5f});
    Move({2, 2}, 3);
    EXPECT_TRUE(mist->active());
    EXPECT_FALSE(dryer.particleOnGiver->active());
    Move({4, 2});
    Wait(0.2);
    EXPECT_TRUE(dryer.particleOnGiver->active());
    EXPECT_TRUE(person.object().FindChild("Mum")) << "it is named after who is touched";
    Release();
    EXPECT_FALSE(mist->active());
    EXPECT_FALSE(dryer.particleOnGiver->active());
    EXPECT_FALSE(person.object().FindChild("Mum"));
    Wait(0.5);
    EXPECT_NEAR(At(tool).y, 0.5f, 0.01f);
}
