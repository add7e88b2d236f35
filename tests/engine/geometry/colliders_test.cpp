/*
 * Checks the shapes and the queries of colliders against geometry that can be worked out on paper.
 * Each test starts in an empty world, makes its objects through the fixture, and then asks either
 * a collider itself or the static queries, which look through the whole world. No test runs a
 * frame, so a change to an object has to show in the very next question.
 */
#include "engine/geometry/colliders.h"

#include <fmt/core.h>
#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

using namespace engine;

namespace {

// One object left over from another test would turn up among the names found, hence the reset on
// both sides.
class CollidersTest : public testing::Test {
 protected:
    CollidersTest() { world::Reset(); }
    ~CollidersTest() override { world::Reset(); }

    template <class T>
    T& Make(const std::string& name, Vec2 position = {0, 0}, SceneObject* parent = nullptr) {
        SceneObject* object = SceneObject::Create(name, parent);
        object->localPosition(position);
        return *object->Add<T>();
    }
};

// Keeps the order of the query, so that comparing names checks the order too.
std::string Names(const std::vector<Collider*>& colliders) {
    std::string names;
    for (const Collider* collider : colliders) names += collider->object().name();
    return names;
}

}  // namespace

// On an object that lies at (10, 0), is turned by a quarter, mirrored, and twice as long as it is wide.
TEST_F(CollidersTest, StandWhereTheirObjectStands) {
    SceneObject* frame = SceneObject::Create("Frame");
    frame->localPosition(Vec2(10, 0));
    frame->localRotation(90);
    frame->localScale({-2, 1});

    auto& box = Make<BoxCollider>("Box", {0, 0}, frame);
    box.size({2, 1});
    box.offset({1, 0});
    auto& circle = Make<CircleCollider>("Circle", {0, 0}, frame);
    auto& ring = Make<PolygonCollider>("Ring", {0, 0}, frame);
    ring.paths({{{-2, -2}, {-2, 2}, {2, 2}, {2, -2}}, {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}});
    auto& line = Make<LineCollider>("Line", {0, 0}, frame);
    line.points({{0, 0}, {1, 0}, {1, 1}});

    struct Case {
        Collider& collider;
        Rect bounds;
        Vec2 inside, outside, closestToOutside;
    };
    // Scaled, turned and then moved, a local (x, y) comes to lie at (10 - y, -2x). The box spans x
    // 0 to 2 and y -0.5 to 0.5, which gives x 9.5 to 10.5 and y -4 to 0. The circle stays round
    // under the uneven scale. The ring's outside point lies in its hole, 0.1 from the edge at x
    // 11.
    const Case cases[] = {
        {box, {{9.5f, -4}, {10.5f, 0}}, {10.4f, -3.9f}, {11.5f, -1}, {10.5f, -1}},
        {circle, {{9, -1}, {11, 1}}, {10.7f, 0.7f}, {10, 3}, {10, 1}},
        {ring, {{8, -4}, {12, 4}}, {8.5f, 0}, {10.9f, 0}, {11, 0}},
        {line, {{9, -2}, {10, 0}}, {9.5f, -2}, {9.2f, -1}, {10, -1}},
    };
    for (const auto& [collider, bounds, inside, outside, closest] : cases) {
        SCOPED_TRACE(collider.object().name());
        EXPECT_LT(glm::distance(collider.bounds().min, bounds.min), 1e-5f);
        EXPECT_LT(glm::distance(collider.bounds().max, bounds.max), 1e-5f);
        EXPECT_TRUE(collider.Contains(inside));
        EXPECT_EQ(collider.ClosestPoint(inside), inside);
        EXPECT_FALSE(collider.Contains(outside));
        EXPECT_LT(glm::distance(collider.ClosestPoint(outside), closest), 1e-5f);
    }

    frame->localPosition(Vec2(0, 0));
    EXPECT_TRUE(box.Contains({0.4f, -3.9f})) << "a move counts at once";
    // Around the same offset the box now spans local x 0.5 to 1.5, which is y -3 to -1 in the
    // world.
    box.size({1, 1});
    EXPECT_FALSE(box.Contains({0.4f, -3.9f})) << "so does another size";
}

TEST_F(CollidersTest, AreFoundByTheirPlace) {
    Make<BoxCollider>("A").size({4, 2});                                     // x -2 to 2, y -1 to 1
    Make<CircleCollider>("B", {3, 0}).radius(1);                             // x 2 to 4
    Make<PolygonCollider>("C", {0, -5}).paths({{{-2, 0}, {0, 2}, {2, 0}}});  // a roof, its top at y -3
    Make<LineCollider>("D", {0, -7}).points({{-9, 0}, {9, 0}});
    auto& small = Make<BoxCollider>("E", {0.5f, 0.5f});
    small.size({0.2f, 0.2f});

    EXPECT_EQ(Names(Colliders::At({0.5f, 0.5f})), "AE") << "in the order in which they were made";
    EXPECT_EQ(Names(Colliders::At({2.2f, 0.9f})), "") << "beside the circle, though within its bounds";

    EXPECT_EQ(Names(Colliders::Overlapping(Rect{{-0.1f, -0.1f}, {0.1f, 0.1f}})), "A") << "wholly inside";
    EXPECT_EQ(Names(Colliders::Overlapping(Rect{{-9, -9}, {9, 9}})), "ABCDE");
    // At x 1.5 the roof is no higher than y -4.5, though its bounds reach up to -3.
    EXPECT_EQ(Names(Colliders::Overlapping(Rect{{1.5f, -4}, {3, -3.2f}})), "") << "beside the roof";
    EXPECT_EQ(Names(Colliders::Overlapping(small)), "A") << "and not itself";

    EXPECT_EQ(Names(Colliders::OnLine(0.95f, -5, 5)), "AB");
    // At y -4 the roof's slope is at x 1: a line from 0.9 still meets it, one from 1.1 does not.
    EXPECT_EQ(Names(Colliders::OnLine(-4, 0.9f, 8)), "C");
    EXPECT_EQ(Names(Colliders::OnLine(-4, 1.1f, 8)), "");

    std::string hits;
    for (const Colliders::Hit& hit : Colliders::Below({1, 0}))
        hits += fmt::format("{} {:.2f} at {:.2f},{:.2f}; ", hit.collider->object().name(), hit.distance,
                            hit.point.x, hit.point.y);
    EXPECT_EQ(hits, "A 0.00 at 1.00,0.00; C 4.00 at 1.00,-4.00; D 7.00 at 1.00,-7.00; ");
    hits.clear();
    // At 0.6 beside its centre the circle's top is at y 0.8, so the way down from 2 is 1.2.
    for (const Colliders::Hit& hit : Colliders::Below({3.6f, 2}))
        hits += fmt::format("{} {:.2f}; ", hit.collider->object().name(), hit.distance);
    EXPECT_EQ(hits, "B 1.20; D 9.00; ");
}

TEST_F(CollidersTest, AreOnlyHitWhileTheyAreThere) {
    SceneObject* cupboard = SceneObject::Create("Cupboard");
    auto& door = Make<BoxCollider>("Door", {0, 0}, cupboard);
    // The three kinds of query must agree on whether the door is there.
    const auto hits = [&] {
        const bool found = !Colliders::At({0, 0}).empty();
        EXPECT_EQ(!Colliders::Overlapping(Rect{{-1, -1}, {1, 1}}).empty(), found);
        EXPECT_EQ(!Colliders::Below({0, 3}).empty(), found);
        return found;
    };
    EXPECT_TRUE(hits());

    door.enabled(false);
    EXPECT_FALSE(hits() || door.Contains({0, 0}));
    EXPECT_EQ(door.bounds().size(), Vec2(1, 1)) << "its size can still be read";
    door.enabled(true);
    EXPECT_TRUE(hits() && door.Contains({0, 0}));

    cupboard->active(false);
    EXPECT_FALSE(hits());
    cupboard->active(true);
    EXPECT_TRUE(hits());

    // Squeezed to no width, the door can't be hit, but still has a nearest point.
    cupboard->localScale({0, 1});
    EXPECT_FALSE(hits());
    EXPECT_EQ(door.ClosestPoint({3, 0}), Vec2(0, 0));
    cupboard->localScale({1, 1});
    EXPECT_TRUE(hits());

    Destroy(cupboard);
    EXPECT_FALSE(hits());
    EXPECT_TRUE(door.Contains({0, 0})) << "asked itself, it answers until the end of the frame";
}
