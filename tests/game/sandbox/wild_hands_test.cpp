// Nothing that small hands do can break the world.
#include <algorithm>
#include <cstdlib>

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

// Plays with the prefabs of the package, so KITE_PACKAGE_DIR must name its folder: getenv gives
// null when it is not set.
struct WildHands : PlayRoom {
    WildHands() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }

    SandboxObject& Make(const std::string& path, Vec2 place) const {
        SandboxObject* made =
            SandboxObjectManager::CreateObject("Contents/" + path + ".prefab", &world->object());
        made->localPosition(place);
        return *made;
    }
};

}  // namespace

TEST_F(WildHands, LoseNothing) {
    for (const auto& [path, place] : {std::pair{"Common/Prefabs/Ground", Vec2(0, 0)},
                                      {"P003BedRoom/Prefabs/Bed", {4, 2}},
                                      {"P003BedRoom/Prefabs/Chair", {-6, 2}},
                                      {"P003BedRoom/Prefabs/Shelf", {0, 6}}})
        Make(path, place);
    // The furniture above is not kept here, so no hand picks it. References let the end of the
    // test ask whether a thing still exists.
    std::vector<Ref<SandboxObject>> things;
    for (const auto& [path, place] : {std::pair{"Common/Prefabs/Npc/Npc001", Vec2(-3, 1.4f)},
                                      {"Common/Prefabs/Npc/Npc002", {0, 1.5f}},
                                      {"P003BedRoom/Prefabs/Basket", {2, 0.4f}},
                                      {"Common/Prefabs/Toys/SoccerBall", {-5, 0.5f}},
                                      {"Common/Prefabs/Toys/TeddyBear", {6, 0.5f}},
                                      {"Common/Prefabs/Toys/Umbrella", {8, 0.5f}}})
        things.emplace_back(Make(path, place));
    Wait(1);

    std::vector<std::string> errors;
    // Added after the things have settled, so it hears only what the hands cause. It writes to a
    // local list and must be removed before that goes.
    const auto token = OnLog().Add([&](LogKind kind, std::string_view line) {
        if (kind == LogKind::Error) errors.emplace_back(line);
    });
    // A fixed seed repeats the same play in each run. One more or one fewer random call shifts all
    // that follow.
    Random::Seed(7);
    constexpr int hands = 3;
    for (int i = 0; i < 1500; i++) {
        const int hand = Random::Int(0, hands);
        // Braces evaluate from left to right, so x is drawn before y with every compiler.
        const Vec2 place{Random::Float(-9, 9), Random::Float(0, 9)};
        if (Random::Float(0, 1) < 0.3f) {
            Release(hand);
        } else {
            // The hand may still hold something, and another hand may hold this very thing. Such
            // muddles are wanted here.
            const SceneObject& thing = Random::Pick(things)->object();
            Press(world->object().ToLocal(thing.worldPosition()) + Vec2(0, 0.4f), hand);
            Move(place, Random::Int(1, 10), hand);
        }
    }
    // Whatever is still held has to be let go, or it could not come to rest before the checks.
    for (int hand = 0; hand < hands; hand++) Release(hand);
    Wait(3);
    OnLog().Remove(token);
    EXPECT_THAT(errors, testing::IsEmpty());

    // Each thing is somewhere where it can be reached, and its place knows of it.
    for (const Ref<SandboxObject>& thing : things) {
        // Stops the test at a lost thing, since the lines below use it.
        ASSERT_TRUE(thing);
        const std::string where = thing->Describe();
        EXPECT_FALSE(thing->destination) << where;
        EXPECT_TRUE(thing->Interactive()) << where;
        const Vec2 place = world->object().ToLocal(thing->object().worldPosition());
        EXPECT_TRUE((Rect{{-width / 2, -2}, {width / 2, height}}.Contains(place))) << where;
        if (const SandboxSlot* slot = thing->belongSlot.get()) {
            // Exactly one: the slot has neither forgotten the thing nor listed it twice.
            EXPECT_EQ(std::ranges::count(slot->objects(), thing.get()), 1) << where;
            // A negative number means that the slot has no limit.
            const int limit = slot->maxObjectCount;
            EXPECT_TRUE(limit < 0 || slot->objectCount() <= limit) << where;
        } else {
            // What lies in no slot has to hang directly under the world, not under a hand or a
            // slot it has left.
            EXPECT_EQ(thing->object().parent(), &world->object()) << where;
        }
    }
}
