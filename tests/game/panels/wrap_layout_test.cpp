#include "game/panels/wrap_layout.h"

#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/ui_rect.h"

using namespace engine;
using game::WrapLayout;
using testing::ElementsAreArray;
using Anchor = WrapLayout::TextAnchor;
using Constraint = WrapLayout::Constraint;

TEST(WrapLayoutTest, ElementsFlowInLines) {
    struct Case {
        const char* what;
        Constraint constraint;
        Anchor anchor;
        Vec2 spacing;
        std::vector<Vec2> sizes;
        // Of the whole, and the top left corner of each, counted rightwards and down.
        Vec2 whole;
        std::vector<Vec2> corners;
    };
    const Vec2 box(100, 50), small(96, 50);
    for (const auto& [what, constraint, anchor, spacing, sizes, whole, corners] :
         {Case{"the third has no room",
               Constraint::FixedWidth,
               Anchor::UpperLeft,
               {10, 5},
               {box, box, box},
               {300, 135},
               {{0, 20}, {110, 20}, {0, 75}}},
          Case{"three fill a row exactly",
               Constraint::FixedWidth,
               Anchor::UpperLeft,
               {6, 0},
               {small, small, small, small},
               {300, 130},
               {{0, 20}, {102, 20}, {204, 20}, {0, 70}}},
          Case{"one is wider than all",
               Constraint::FixedWidth,
               Anchor::UpperLeft,
               {10, 0},
               {box, {400, 30}, box},
               {300, 160},
               {{0, 20}, {0, 70}, {0, 100}}},
          Case{"nothing is there", Constraint::FixedWidth, Anchor::UpperLeft, {10, 5}, {}, {300, 30}, {}},
          Case{"in the middle",
               Constraint::FixedWidth,
               Anchor::MiddleCenter,
               {10, 0},
               {box, {50, 30}, {200, 10}},
               {300, 90},
               {{70, 20}, {180, 30}, {50, 70}}},
          Case{"columns at the bottom right",
               Constraint::FixedHeight,
               Anchor::LowerRight,
               {10, 20},
               {box, {50, 50}, box},
               {210, 200},
               {{0, 70}, {50, 140}, {110, 140}}}}) {
        world::Reset();
        SceneObject* page = SceneObject::Create("Page");
        UiRect& rect = UiRect::Of(*page);
        rect.size({300, 200});
        auto& layout = *page->Add<WrapLayout>();
        layout.padding = {.top = 20, .bottom = 10};
        layout.childAlignment = anchor;
        layout.spacing = spacing;
        layout.constraint = constraint;
        std::vector<UiRect*> elements;
        for (const Vec2 size : sizes) {
            elements.push_back(&UiRect::Of(*SceneObject::Create("Element", page)));
            elements.back()->size(size);
            elements.back()->pivot({0.25f, 0.75f});
        }
        SceneObject* hidden = SceneObject::Create("Hidden", page);
        UiRect& ignored = UiRect::Of(*SceneObject::Create("Ignored", page));
        UiRect::Of(*hidden).position({7, 7});
        hidden->active(false);
        ignored.position({8, 8});
        layout.ignoreList = {ignored};

        layout.RebuildLayout();
        EXPECT_EQ(rect.size(), whole) << what;
        std::vector<Vec2> found;
        for (const UiRect* element : elements) {
            const Vec2 corner = element->corners()[1] - rect.corners()[1];
            found.push_back({corner.x, -corner.y});
        }
        EXPECT_THAT(found, ElementsAreArray(corners)) << what;
        EXPECT_EQ(UiRect::Of(*hidden).position(), Vec2(7, 7)) << what;
        EXPECT_EQ(ignored.position(), Vec2(8, 8)) << what;
    }
    world::Reset();
}
