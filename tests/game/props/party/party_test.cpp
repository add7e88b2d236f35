// Balloons, a rocking horse, a dolphin, and the cat teaser, whose stick bends like those of balloons.
#include <cstdlib>

#include "engine/drawing/mesh_renderer.h"
#include "engine/skeleton/skeleton_player.h"
#include "game/props/party/hard_stick.h"
#include "tests/game/next_day.h"
#include "tests/game/sandbox/play_room.h"

using namespace game;
using namespace game::Sandbox;

namespace {

struct Party : PlayRoom {
    Party() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }

    SandboxObject& Make(const std::string& path, Vec2 place) const {
        SandboxObject& thing =
            *SandboxObjectManager::CreateObject("Contents/" + path + ".prefab", &world->object());
        thing.localPosition(place);
        Frames(2);
        return thing;
    }
    // How far its tip is from where it rests, seen from the stick.
    static Vec2 BendOf(const SandboxObject& thing, Vec2 rest) {
        const auto& stick = thing.object().NeedBelow<SpringStick>();
        return stick.Need<MeshRenderer>().mesh->vertices.front() - rest;
    }
};

}  // namespace

TEST_F(Party, SticksBendOneWayAndComeToRest) {
    const struct {
        const char* path;
        Vec2 bends, doesNot;
    } kinds[] = {{"P005Party/Prefabs/Building/BalloonBunch", {1, 0}, {0, 1}},
                 {"Common/Prefabs/Toys/CatTeaser", {0, 1}, {1, 0}}};
    for (const auto& [path, bends, doesNot] : kinds) {
        SandboxObject& thing = Make(path, {0, 2});
        const Vec2 rest = BendOf(thing, {0, 0}), grip = Vec2(0, 2.3f);
        const auto bend = [&] { return std::abs(BendOf(thing, rest).x) + std::abs(BendOf(thing, rest).y); };
        Press(grip);
        Wait(0.6);
        Move(grip + doesNot * 3.0f, 12);
        EXPECT_LT(bend(), 0.01f) << path;
        Move(grip + doesNot * 3.0f + bends * 3.0f, 12);
        const Vec2 bent = BendOf(thing, rest);
        EXPECT_LT(bent.x * bends.x + bent.y * bends.y, -0.1f) << path << ": it lags behind";
        EXPECT_GT(bent.x * bends.x + bent.y * bends.y, -1) << path;
        Wait(3);
        EXPECT_LT(bend(), 0.01f) << path;

        Move(grip, 6);
        auto& stick = thing.object().NeedBelow<SpringStick>();
        stick.OnBecameInvisible();
        Frames(2);
        EXPECT_EQ(BendOf(thing, rest), Vec2(0, 0)) << path;
        Release();
        Destroy(&thing.object());
        Frames(2);
    }
}

TEST_F(Party, BalloonsPopOnceAndTheFirstDropsTheGift) {
    AddGround();
    SandboxObject& bunch = Make("P005Party/Prefabs/Building/BalloonBunch", {0, 1});
    SandboxObject& gift = Put("Gift", {0, 1});
    bunch.FindSlot("GiftContainer")->AddObject(gift);
    EXPECT_FALSE(gift.object().activeInScene());

    const Ref<SandboxObject> there = bunch;
    for (int popped = 0; popped < 5; popped++) {
        ASSERT_TRUE(there) << popped;
        const SceneObject& balloon = *bunch.object().NeedBelow<HardStick>().object().parent();
        const Vec2 middle = world->object().ToLocal(balloon.NeedPath("DropPoint").worldPosition());
        Tap(middle);
        Wait(0.2);
        Tap(middle);
        Wait(1);
        EXPECT_EQ(gift.object().parent(), &world->object());
    }
    EXPECT_FALSE(there);
    EXPECT_LT(gift.localPosition().y, 2.1f) << "it has fallen";
}

TEST_F(Party, HorsesRockWhenTheyAreTapped) {
    AddGround();
    SandboxObject& horse = Make("P005Party/Prefabs/Building/Rocker", {0, 1});
    const Vec2 back{0, 2.5f};
    Tap(back);
    Wait(0.2);
    EXPECT_NEAR(horse.object().worldRotation(), 15, 2);
    Wait(0.3);
    Tap(back);
    Wait(0.2);
    EXPECT_NEAR(horse.object().worldRotation(), 15, 2) << "it begins anew";
    Wait(1);
    EXPECT_EQ(horse.object().worldRotation(), 0);
    Tap(back);
    Press(back);
    Wait(0.6);
    EXPECT_EQ(horse.object().worldRotation(), 0) << "it is carried";
    Release();
}

TEST_F(Party, DolphinsJumpEveryNowAndThen) {
    auto& dolphin = Make("P005Party/Prefabs/Building/Pool", {0, 1}).object().NeedBelow<SkeletonPlayer>();
    for (int jump = 0; jump < 2; jump++) {
        Wait(11);
        EXPECT_EQ(dolphin.current(), "aniIdle");
        Wait(1);
        EXPECT_EQ(dolphin.current(), "aniJump");
    }
}

// --- And tomorrow

using PartyTomorrow = NextDay;

TEST_F(PartyTomorrow, HasTheBunchAgainAndTheGiftOnceAndACurtainStaysDrawn) {
    // All of each room is in view.
    size = "1920x432";
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
drag Curtains/LeftCurtain/DragCollider Curtains/RightCurtain 0.4
tap Home
wait for Party 20
wait 9
tap Party
wait for Pool 20
wait 2
tap BalloonBunch/Main/Balloon3
wait 2
tap BalloonBunch/Main/Balloon4
wait 1
tap BalloonBunch/Main/Balloon5
wait 1
tap BalloonBunch/Main/Balloon1
wait 1
tap BalloonBunch/Main/Balloon2
wait 1
expect no object BalloonBunch
wait 20
die
)");
    EXPECT_EQ(ended.code, 137) << ended.lastLine;
    Start();
    Visit(PageNumber::P005);
    const SceneObject* bunch = Scenes::Find("BalloonBunch");
    ASSERT_TRUE(bunch);
    EXPECT_EQ(bunch->NeedPath("Main").childCount(), 7);
    EXPECT_EQ(bunch->Need<SandboxObject>().FindSlot("GiftContainer")->objectCount(), 0);
    int gifts = 0;
    for (const SandboxObject* each : SandboxObjectManager::objects())
        gifts += each->object().name() == "Gift";
    EXPECT_EQ(gifts, 1);

    Visit(PageNumber::P003);
    const SceneObject& curtain = *Scenes::Find("LeftCurtain");
    EXPECT_NEAR(curtain.localPosition().x, -0.88f, 0.01f) << "it is still drawn";
}
