#include "game/bridge/pv_tarn_helper.h"

#include <algorithm>
#include <stdexcept>

#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::PVTarnHelper;

TEST(PVTarnHelper, ReadsPointsFromTexts) {
    for (const auto& [text, point] :
         std::initializer_list<std::pair<const char*, Vec2>>{{"(320,50)", {320, 50}},
                                                             {"(1.5,-2)", {1.5f, -2}},
                                                             {"320", {0, 0}},
                                                             {",", {0, 0}},
                                                             {"", {0, 0}},
                                                             {"(x,5)", {0, 5}},
                                                             {"(1,", {1, 0}}})
        EXPECT_EQ(PVTarnHelper::ParsePositionString(text), point) << text;
    EXPECT_EQ(PVTarnHelper::ParseVector2String("(1.5, 2)"), Vec2(1.5f, 2));
    EXPECT_EQ(PVTarnHelper::ParseVector3String("(1, -2, 3.5)"), Vec3(1, -2, 3.5f));
    EXPECT_THROW(PVTarnHelper::ParseVector2String("1"), std::invalid_argument);
    EXPECT_THROW(PVTarnHelper::ParseVector3String("(1, 2)"), std::invalid_argument);
    EXPECT_EQ(PVTarnHelper::Dp2Pixel(10.0f, 320), 20);
    EXPECT_EQ(PVTarnHelper::Pixel2Dp(Vec2(20, 40), 320), Vec2(10, 20));
    EXPECT_EQ(PVTarnHelper::Dp2Pixel(10.0f, 0), 10);
}

TEST(PVTarnHelper, ReadsFilesAndFolders) {
    ErrorLines errors;
    TemporaryFolder folder;
    const std::string root = folder.path.native();
    for (const char* name : {"a.txt", "a.txt.meta", "sub.meta", "sub/b.txt", "sub/Editor/c.txt"})
        folder.Put(name, "风筝");
    const auto names = [&](bool needMeta, const std::vector<std::string>& without) {
        std::vector<std::string> found;
        for (const std::string& path : PVTarnHelper::QueryAllFilePaths(root, needMeta, without))
            found.push_back(path.substr(root.size() + 1));
        std::ranges::sort(found);
        return found;
    };
    using Names = std::vector<std::string>;
    EXPECT_EQ(names(false, {}), (Names{"a.txt", "sub/Editor/c.txt", "sub/b.txt"}));
    EXPECT_EQ(names(true, {"Editor"}), (Names{"a.txt", "a.txt.meta", "sub/b.txt"}));

    EXPECT_EQ(PVTarnHelper::ReadFileAllText(root + "/a.txt"), "风筝");
    EXPECT_EQ(PVTarnHelper::ReadFileAllText("file://" + root + "/a.txt"), "风筝");
    EXPECT_EQ(PVTarnHelper::ReadFileAllText(root + "/lost"), "");
    EXPECT_EQ(errors.lines, Names{"File not exist at: " + root + "/lost"});
}

TEST(PVTarnHelper, FollowsKeysInwards) {
    const Value o = ReadJson(R"({"a": {"b": 2.5, "c": "text"}})");
    EXPECT_EQ(PVTarnHelper::ReadDictFloatByKeys(o, {"a", "b"}), 2.5f);
    EXPECT_EQ(PVTarnHelper::ReadDictIntByKeys(o, {"a", "b"}), 2);
    EXPECT_EQ(PVTarnHelper::ReadDictStringByKeys(o, {"a", "c"}), "text");
    EXPECT_EQ(PVTarnHelper::ReadDictObjectByKeys(o, {"x", "c"}), nullptr);
    EXPECT_THROW(PVTarnHelper::ReadDictObjectByKeys(o, {"a", "b", "c"}), std::invalid_argument);
    EXPECT_THROW(PVTarnHelper::ReadDictIntByKeys(o, {"a", "x"}), std::invalid_argument);
}

TEST(PVTarnHelper, FindsWhatLiesUnderAPoint) {
    world::Reset();
    SceneObject* eye = SceneObject::Create("Camera");
    eye->tag = "MainCamera";
    const auto* camera = eye->Add<Camera>();
    const auto put = [](Vec3 place, int layer) -> SceneObject& {
        SceneObject* object = SceneObject::Create("Box");
        object->localPosition(place);
        object->layer(layer);
        object->Add<BoxCollider>();
        return *object;
    };
    const SceneObject &far = put({3, 0, 5}, 0), &near = put({3, 0, 1}, 4);
    const Vec2 there = camera->ToScreen({3, 0}), elsewhere = camera->ToScreen({0, 0});
    const auto closest = [&](uint32_t layers, float distance) -> const SceneObject* {
        const auto hit = PVTarnHelper::ScreenPointRaycastClosestPoint(there, layers, distance);
        return hit ? &hit->collider->object() : nullptr;
    };
    EXPECT_EQ(closest(~0u, 10), &near);
    EXPECT_EQ(closest(1, 10), &far);
    EXPECT_EQ(closest(1, 4), nullptr);

    EXPECT_TRUE(PVTarnHelper::IsScreenPointHitGameObject(there, near));
    EXPECT_FALSE(PVTarnHelper::IsScreenPointHitGameObject(there, far));
    EXPECT_TRUE(PVTarnHelper::IsScreenPointHitGameObject(there, far, true));
    EXPECT_TRUE(PVTarnHelper::IsWorldPointHitGameObject({3, 0}, far, true));
    EXPECT_FALSE(PVTarnHelper::IsScreenPointHitGameObject(elsewhere, near, true));
    EXPECT_FALSE(PVTarnHelper::IsScreenPointHitGameObject(there, near, true, nullptr));
    world::Reset();
}

TEST(PVTarnHelper, ShowsABoxForOneFrame) {
    world::Reset();
    Clock::Step(0.05);
    RunFrame();
    PVTarnHelper::DebugDrawBounds({{1, 2}, {5, 3}});
    Rect drawn{{9, 9}, {-9, -9}};
    for (const SpriteRenderer* edge : Scenes::FindAll<SpriteRenderer>())
        drawn = {glm::min(drawn.min, edge->worldBounds().min), glm::max(drawn.max, edge->worldBounds().max)};
    EXPECT_LT(glm::distance(drawn.min, Vec2(1, 2)) + glm::distance(drawn.max, Vec2(5, 3)), 0.05f);
    RunFrame();
    RunFrame();
    EXPECT_FALSE(Scenes::Find("DebugBounds"));
    Clock::Step(0);
    world::Reset();
}
