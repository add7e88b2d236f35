#include "engine/ui/ui_rect.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"

using namespace engine;

namespace {

class UiRectTest : public testing::Test {
 protected:
    UiRectTest() {
        Scenes::CreateEmpty("test");
        page->size({400, 200});
        page->object().localPosition({1000, 500});
    }
    ~UiRectTest() override { world::Reset(); }

    static UiRect* Make(const char* name, UiRect* parent = nullptr) {
        return SceneObject::Create(name, parent ? &parent->object() : nullptr)->Add<UiRect>();
    }

    // Its corners in the world, while it stands upright.
    static Rect Seen(const UiRect* rect) {
        const Corners corners = rect->corners();
        EXPECT_EQ(corners[1], Vec2(corners[0].x, corners[2].y));
        EXPECT_EQ(corners[3], Vec2(corners[2].x, corners[0].y));
        return {corners[0], corners[2]};
    }

    UiRect* page = Make("Page");
    UiRect* panel = Make("Panel", page);
};

}  // namespace

TEST_F(UiRectTest, HangsOnItsParent) {
    EXPECT_EQ(Seen(panel), (Rect{{950, 450}, {1050, 550}})) << "a new one lies in the middle";

    struct {
        Vec2 anchorMin, anchorMax, pivot, sizeDelta, position;
        Rect seen;
    } cases[] = {
        {{0, 0}, {0, 0}, {0, 0}, {30, 20}, {5, 6}, {{805, 406}, {835, 426}}},
        {{1, 1}, {1, 1}, {1, 1}, {30, 20}, {-5, -6}, {{1165, 574}, {1195, 594}}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {-20, -10}, {0, 0}, {{810, 405}, {1190, 595}}},
        {{0, 0.5f}, {0.5f, 1}, {0, 0.5f}, {0, 0}, {1, 2}, {{801, 502}, {1001, 602}}},
    };
    for (const auto& each : cases) {
        panel->anchorMin(each.anchorMin);
        panel->anchorMax(each.anchorMax);
        panel->pivot(each.pivot);
        panel->sizeDelta(each.sizeDelta);
        panel->position(each.position);
        EXPECT_EQ(Seen(panel), each.seen);
        EXPECT_EQ(panel->size(), each.seen.size());
        EXPECT_EQ(panel->position(), each.position);
    }
}

TEST_F(UiRectTest, FollowsEveryChangeAboveItAtOnce) {
    panel->anchorMin({0, 0});
    panel->anchorMax({1, 1});
    panel->sizeDelta({0, 0});
    UiRect* corner = Make("Corner", panel);
    corner->anchorMin({1, 1});
    corner->anchorMax({1, 1});
    corner->size({10, 10});
    corner->position({-5, -5});
    EXPECT_EQ(Seen(corner), (Rect{{1190, 590}, {1200, 600}}));

    page->width(600);
    EXPECT_EQ(Seen(corner), (Rect{{1290, 590}, {1300, 600}}));
    page->pivot({0, 0});
    EXPECT_EQ(Seen(corner), (Rect{{1590, 690}, {1600, 700}}));
    page->object().localPosition({0, 0});
    EXPECT_EQ(Seen(corner), (Rect{{590, 190}, {600, 200}}));
    page->object().localScale({2, 2});
    EXPECT_EQ(Seen(corner), (Rect{{1180, 380}, {1200, 400}}));
    EXPECT_EQ(corner->position(), Vec2(-5, -5));

    corner->object().localPosition(Vec2(corner->object().localPosition()) + Vec2(1, 2));
    EXPECT_EQ(corner->position(), Vec2(-4, -3));
}

TEST_F(UiRectTest, TakesANewParent) {
    UiRect* other = Make("Other");
    other->size({100, 100});
    panel->anchorMin({0, 0});
    panel->anchorMax({1, 0});
    panel->sizeDelta({-10, 20});
    panel->position({0, 10});
    EXPECT_EQ(Seen(panel), (Rect{{805, 400}, {1195, 420}}));

    panel->object().parent(&other->object(), Keep::Local);
    EXPECT_EQ(Seen(panel), (Rect{{-45, -50}, {45, -30}})) << "it hangs there as it did before";
    panel->object().parent(&page->object());
    EXPECT_EQ(panel->object().worldPosition(), Vec3(0, -40, 0)) << "its place in the world is kept";
    EXPECT_EQ(panel->width(), 390);
    panel->object().parent(nullptr);
    EXPECT_EQ(panel->size(), Vec2(-10, 20));

    SceneObject* plain = SceneObject::Create("Plain");
    panel->object().parent(plain);
    plain->Add<UiRect>();
    EXPECT_EQ(panel->size(), Vec2(90, 20)) << "a parent may get its rectangle later";
}

TEST_F(UiRectTest, KeepsItsOtherSidesWhenOneIsMoved) {
    panel->anchorMin({0, 0});
    panel->anchorMax({1, 1});
    panel->pivot({0.25f, 0.75f});
    panel->offsetMin({10, 20});
    panel->offsetMax({-30, -40});
    EXPECT_EQ(Seen(panel), (Rect{{810, 420}, {1170, 560}}));
    panel->offsetMin({0, 0});
    EXPECT_EQ(Seen(panel), (Rect{{800, 400}, {1170, 560}}));
    EXPECT_EQ(panel->offsetMax(), Vec2(-30, -40));

    panel->width(100);
    EXPECT_EQ(panel->size(), Vec2(100, 160));
    page->width(500);
    EXPECT_EQ(panel->size(), Vec2(200, 160)) << "the anchors were kept";
}
