#include "engine/skeleton/skeleton.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/skeleton/bone_follower.h"
#include "engine/skeleton/skeleton_player.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/skeleton/doll.h"

namespace engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

MATCHER_P2(IsAt, x, y, "") { return std::abs(arg.x - x) < 1e-3f && std::abs(arg.y - y) < 1e-3f; }

class SkeletonTest : public testing::Test {
 protected:
    SkeletonTest() {
        Scenes::CreateEmpty("test");
        Clock::Step(0.25);
        body = Doll::Make();
    }
    ~SkeletonTest() override {
        world::Reset();
        Clock::Step(0);
    }

    Skeleton::Bone& bone(std::string_view name) { return *body->skeleton().FindBone(name); }
    void Apply(std::string_view clip, float time, float weight, std::string_view next = "",
               float nextWeight = 0) {
        body->ApplyClip(body->FindClip(clip), time, weight, next.empty() ? -1 : body->FindClip(next),
                        nextWeight);
    }

    Doll doll;
    SkeletonBody* body;
};

TEST_F(SkeletonTest, BonesStandOnTheirParents) {
    EXPECT_THAT(bone("hand").worldPosition(), IsAt(0.3f, 0.2f));
    bone("arm").rotation = 90;
    body->skeleton().position = {1, 0};
    body->skeleton().scale = {-1, 1};
    RunFrame();
    EXPECT_THAT(bone("hand").worldPosition(), IsAt(0.9f, 0.4f));
    EXPECT_EQ(bone("trunk").children.size(), 2u);
    EXPECT_EQ(bone("hand").parent, &bone("arm"));
}

TEST_F(SkeletonTest, AnimationsAreLaidOverEachOther) {
    Apply("wave", 1, 1);
    EXPECT_FLOAT_EQ(bone("arm").rotation, 90);
    Apply("nod", 0, 0.5f);
    EXPECT_FLOAT_EQ(bone("head").rotation, 30);
    EXPECT_FLOAT_EQ(bone("arm").rotation, 90);
    EXPECT_THAT(bone("arm").position, IsAt(0.1f, 0.6f));
    body->BeginPose();
    EXPECT_FLOAT_EQ(bone("arm").rotation, 0);
}

TEST_F(SkeletonTest, WhatTheNextAnimationDoesNotMoveGoesToRestMeanwhile) {
    Apply("nod", 0, 1, "wave", 0.75f);
    Apply("wave", 1, 0.75f);
    EXPECT_FLOAT_EQ(bone("head").rotation, 10 + 40 * 0.25f);
    EXPECT_FLOAT_EQ(bone("arm").rotation, 90 * 0.75f);
}

TEST_F(SkeletonTest, ColoursThatStepDoSoWhileTheyGiveWay) {
    const Skeleton::Slot& hat = *body->skeleton().FindSlot("hat");
    Apply("hide", 0, 1, "wave", 0.25f);
    EXPECT_EQ(hat.color.a, 0);
    body->BeginPose();
    Apply("hide", 0, 1, "wave", 0.75f);
    EXPECT_EQ(hat.color.a, 1);
}

TEST_F(SkeletonTest, SlotsShowOtherThingsInAnotherOrder) {
    Skeleton::Slot& hat = *body->skeleton().FindSlot("hat");
    Apply("dress", 0.5f, 1);
    EXPECT_EQ(hat.attachment, "cap");
    EXPECT_NEAR(hat.color.a, 0.5f, 0.01f);
    EXPECT_THAT(body->skeleton().order(), ElementsAre(2, 0, 1, 3));
    Apply("dress", 1, 1);
    EXPECT_EQ(body->skeleton().ShownBy(hat), nullptr);
    EXPECT_THAT(body->skeleton().order(), ElementsAre(0, 1, 2, 3));
    body->BeginPose();
    EXPECT_EQ(hat.attachment, "hat");
    EXPECT_EQ(hat.color, Color());
}

TEST_F(SkeletonTest, ArmsReachForTheirTarget) {
    Skeleton::Ik& grip = *body->skeleton().FindIk("grip");
    // At rest the target stands at the arm's end, 0.4 away from its root.
    const auto end = [&] { return bone("hand").world.Apply({0.2f, 0}); };
    grip.mix = 1;
    bone("grip").position = {0.3f, 0.4f};
    RunFrame();
    EXPECT_THAT(end(), IsAt(0.3f, 0.4f));
    // It bends counter-clockwise: the elbow is on the right of the way.
    EXPECT_GT(bone("hand").worldPosition().x, 0.2f);
    EXPECT_FLOAT_EQ(bone("arm").rotation, 0);

    body->skeleton().scale = {-1, 1};
    bone("grip").position = {9, 0.2f};
    RunFrame();
    EXPECT_THAT(end(), IsAt(-0.5f, 0.2f)) << "too far away";

    grip.mix = 0;
    RunFrame();
    EXPECT_THAT(end(), IsAt(-0.5f, 0.2f));
}

TEST_F(SkeletonTest, ListenersMoveBonesBeforeTheyAreDrawn) {
    auto* hat = SceneObject::Create("Hat", &body->object())->Add<BoneFollower>();
    hat->bone = "hand";
    body->onPosed.Add([&] {
        EXPECT_THAT(bone("hand").worldPosition(), IsAt(0.3f, 0.2f));
        bone("arm").rotation = 90;
    });
    body->object().localPosition(Vec2(5, 5));
    body->object().localScale({2, 2});
    RunFrame();
    EXPECT_THAT(hat->object().worldPosition(), IsAt(5.2f, 5.8f));
    EXPECT_NEAR(hat->object().worldRotation(), 90, 1e-3f);
}

TEST_F(SkeletonTest, AnimationsPlayOneAfterTheOther) {
    auto* player = body->object().Add<SkeletonPlayer>();
    std::string told;
    player->Play("wave", true).onEnd.Add([&] { told += "never "; });
    player->Play("nod").onEnd.Add([&] { told += "nod "; });
    player->Queue("wave", true).onEnd.Add([&] { told += "wave "; });
    EXPECT_EQ(player->current(), "nod");
    for (int frame = 0; frame < 5; frame++) RunFrame();
    EXPECT_EQ(told, "nod ");
    EXPECT_EQ(player->current(), "wave");
    for (int frame = 0; frame < 16; frame++) RunFrame();
    EXPECT_EQ(told, "nod wave wave ");

    player->Play("nod").onEnd.Add([&] { player->Play("wave"); });
    for (int frame = 0; frame < 5; frame++) RunFrame();
    EXPECT_EQ(player->current(), "wave");

    player->Empty();
    for (int frame = 0; frame < 3; frame++) RunFrame();
    EXPECT_FLOAT_EQ(bone("arm").rotation, 0);

    // Other data: what it played is gone, and what it plays first begins.
    player->animation = "wave";
    body->data(body->data());
    EXPECT_EQ(player->current(), "wave");
    const ErrorLines errors;
    player->Play("fly").onEnd.Add([&] { told = "over"; });
    RunFrame();
    EXPECT_EQ(told, "over");
    EXPECT_THAT(errors.lines, ElementsAre("Doll: its skeleton has no animation \"fly\""));
}

TEST_F(SkeletonTest, AFileTellsOnlyWhatIsOtherThanInOneThatItIsLike) {
    doll.folder.Put("Tall.skeleton", R"({"like": "Doll", "bones": {"arm": {"position": [0.1, 0.5]}},
        "skins": {"default": {"trunk": {"trunk": {"picture": "/Doll/cap"}}}}})");
    doll.folder.Put("Circle.skeleton", R"({"like": "Circle"})");
    Resources::Open(doll.folder.path);
    body = Doll::Make("Tall");
    const Skeleton& tall = body->skeleton();
    EXPECT_THAT(bone("hand").worldPosition(), IsAt(0.3f, 0.6f));
    EXPECT_FLOAT_EQ(bone("head").rotation, 10);
    EXPECT_EQ(tall.ShownBy(tall.slots()[1])->picture, Resources::Load<Sprite>("Doll/cap"));
    EXPECT_EQ(tall.ShownBy(tall.slots()[2])->picture, Resources::Load<Sprite>("Doll/hat"));

    ErrorLines errors;
    EXPECT_FALSE(Resources::Load<SkeletonData>("Circle"));
    EXPECT_THAT(errors.lines, testing::Contains(HasSubstr("it is like itself")));
}

TEST_F(SkeletonTest, DamagedFilesSayWhatIsWrongWhere) {
    const struct {
        const char *content, *place, *reason;
    } files[] = {
        {R"({"bones": {"arm": {"parent": "trunk"}}})", "bone \"arm\"", "there is no bone \"trunk\""},
        {R"({"bones": {"a": {"position": [1]}}})", "bone \"a\"", "a point is a list of two numbers"},
        {R"({"bones": {"a": {}}, "slots": {"s": {"bone": "b"}}})", "slot \"s\"", "there is no bone \"b\""},
        {R"({"bones": {"a": {}}, "ik": {"i": {"bones": ["a"], "target": "a"}}})", "ik \"i\"",
         "its target hangs"},
        {R"({"bones": {"a": {}}, "animations": {"fly": {"bones": {"a": {"rotation": [[0, "x"]]}}}}})",
         "animation \"fly\": bone \"a\"", "a number is needed"},
        {R"({"bones": {"a": {}}, "slots": {"s": {"bone": "a"}}, "skins": {"d": {"s": {"s": {"mesh":
             {"vertices": [[0, 0]], "uvs": [[0, 0]], "triangles": [0, 0, 1]}}}}}})",
         "slot \"s\": attachment \"s\"", "a corner that is no vertex"},
        {R"({"bones": {}})", "", "it has no bones"},
        {"{", "", "Broken"},
    };
    for (const auto& [content, place, reason] : files) {
        doll.folder.Put("Broken.skeleton", content);
        Resources::Open(doll.folder.path);
        const ErrorLines errors;
        SkeletonBody* broken = Doll::Make("Broken.asset");
        auto* player = broken->object().Add<SkeletonPlayer>();
        RunFrame();
        EXPECT_FALSE(broken->valid());
        EXPECT_EQ(player->current(), "");
        EXPECT_THAT(errors.lines,
                    ElementsAre(AllOf(HasSubstr("Broken.skeleton"), HasSubstr(place), HasSubstr(reason))));
        bool over = false;
        player->Play("wave").onEnd.Add([&] { over = true; });
        RunFrame();
        EXPECT_TRUE(over) << "whoever waits for it goes on";
    }
}

}  // namespace
}  // namespace engine
