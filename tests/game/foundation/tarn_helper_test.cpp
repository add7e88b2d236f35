#include "game/foundation/tarn_helper.h"

#include <cmath>

#include <gtest/gtest.h>

#include "engine/scene/world.h"

using namespace engine;
using game::PAVEN::TarnHelper;

TEST(TarnHelper, ChildrenComeBeforeGrandchildren) {
    world::Reset();
    SceneObject* root = SceneObject::Create("Root");
    SceneObject *a = SceneObject::Create("A", root), *b = SceneObject::Create("B", root);
    SceneObject* deep = SceneObject::Create("X", SceneObject::Create("C", a));
    SceneObject* below = SceneObject::Create("X", b);
    EXPECT_EQ(TarnHelper::FindGameObjectByNameInAllChildren(root, "X"), deep);
    SceneObject* near = SceneObject::Create("X", root);
    EXPECT_EQ(TarnHelper::FindGameObjectByNameInAllChildren(root, "X"), near);
    EXPECT_EQ(TarnHelper::FindGameObjectByNameInAllChildren(b, "X"), below);
    EXPECT_EQ(TarnHelper::FindGameObjectByNameInAllChildren(root, ""), nullptr);
    EXPECT_EQ(TarnHelper::FindGameObjectByNameInAllChildren(nullptr, "X"), nullptr);
    world::Reset();
}

TEST(TarnHelper, KnowsLayersAnglesAndColours) {
    EXPECT_EQ(TarnHelper::CalcLayer({"Default", "UI"}), 0b101);
    EXPECT_EQ(TarnHelper::CalcLayer({"Nonsense"}), 1u << 31);
    EXPECT_FLOAT_EQ(TarnHelper::CalcIncludedAngle(Vec2(1, 0), Vec2(0, 1)), 90);
    EXPECT_FLOAT_EQ(TarnHelper::CalcIncludedAngle(Vec3(0, 5, 1), Vec3(1, 0, 0)), -90);
    EXPECT_EQ(TarnHelper::HighPerformanceSin(1), 0.01745f);
    EXPECT_EQ(TarnHelper::HighPerformanceSin(-450.5f), -1);
    EXPECT_EQ(TarnHelper::HighPerformanceCos(0), 1);
    EXPECT_NEAR(TarnHelper::Sqrt(2), std::sqrt(2), 0.01);
    EXPECT_EQ(TarnHelper::Hue2RGB(-120, 1), (Color{0, 1, 0, 1}));
    for (int hue : {0, 30, 90, 150, 210, 270, 330})
        EXPECT_NEAR(TarnHelper::RGB2Hue(TarnHelper::Hue2RGB(hue, 1)), hue, 0.001f);
    EXPECT_EQ(TarnHelper::Clamp(5, 0, 10, 0.5f, 1), 5);
    EXPECT_FLOAT_EQ(TarnHelper::Clamp(-30, 0, 10, 0.5f, 1), -5);
}

TEST(TarnHelper, KnowsLinesAndPolygons) {
    const auto beside = TarnHelper::ClosestPointOnLine({1, 1}, {1, 5}, {3, 2});
    EXPECT_TRUE(beside.isInside);
    EXPECT_EQ(beside.retPoint, Vec2(1, 2));
    EXPECT_EQ(beside.d, 2);
    const auto beyond = TarnHelper::ClosestPointOnLine({1, 1}, {1, 5}, {1, 8});
    EXPECT_FALSE(beyond.isInside);
    EXPECT_EQ(beyond.retPoint, Vec2(1, 5));
    EXPECT_EQ(beyond.d, 3);
    EXPECT_EQ(TarnHelper::IsPointOnLine({2, 2}, {0, 0}, {5, 5}), 0);
    EXPECT_EQ(TarnHelper::CalcLineIntersection({0, 0}, {4, 4}, {0, 2}, {1, 2}), Vec2(2, 2));

    const std::vector<Vec2> square{{0, 0}, {4, 0}, {4, 2}, {4, 4}, {0, 4}};
    EXPECT_TRUE(TarnHelper::IsPointInPoly({1, 3}, square));
    EXPECT_FALSE(TarnHelper::IsPointInPoly({5, 3}, square));
    EXPECT_EQ(TarnHelper::OptimizePolygon(square, 0.1f), (std::vector<Vec2>{{0, 0}, {4, 0}, {4, 4}, {0, 4}}));
}
