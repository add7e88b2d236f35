/*
 * Places three elements of different sizes in a panel and compares their lower left corners after
 * each change of the layout. Corners runs a frame first, so a change made before it has been
 * applied when the places are read.
 */
#include "engine/ui/layout.h"

#include <glm/common.hpp>

#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

class LayoutTest : public Page {
 protected:
    UiRect* Add(Vec2 size) {
        UiRect* element = SceneObject::Create("Element", &panel->object())->Add<UiRect>();
        element->size(size);
        return element;
    }

    // The lower left corners of all elements, counted from that of the panel.
    std::vector<Vec2> Corners() {
        RunFrame();
        std::vector<Vec2> corners;
        // Corners come in world units, 100 pixels each; rounding afterwards allows exact
        // comparison. Inactive children are listed too, so the indices stay stable.
        for (SceneObject* child : panel->object().children())
            corners.push_back(UiRect::Of(*child).corners()[0] * 100.0f - panel->corners()[0] * 100.0f);
        for (Vec2& corner : corners) corner = glm::round(corner);
        return corners;
    }

    UiRect* panel = Lay<UiRect>("Panel", {{0, 0}, {100, 60}}, canvas->object());
    Layout* layout = panel->object().Add<Layout>();
    UiRect* first = Add({20, 10});
    UiRect* second = Add({30, 20});
    UiRect* third = Add({10, 10});
};

using Points = std::vector<Vec2>;

}  // namespace

TEST_F(LayoutTest, PutsElementsInRows) {
    EXPECT_EQ(Corners(), (Points{{0, 50}, {20, 40}, {50, 50}})) << "one row at the top left";
    layout->spacing = {5, 3};
    // The order is left, bottom, right, top: the first element stands at x 1 and y 60 - 4 - 10 =
    // 46.
    layout->padding = {1, 2, 3, 4};
    EXPECT_EQ(Corners(), (Points{{1, 46}, {26, 36}, {61, 46}}));
    layout->columns = 1;
    EXPECT_EQ(Corners(), (Points{{1, 46}, {1, 23}, {1, 10}}));
    layout->columns = 2;
    EXPECT_EQ(Corners(), (Points{{1, 46}, {26, 36}, {1, 23}}));
    layout->alignment = {1, 0};
    EXPECT_EQ(Corners(), (Points{{42, 15}, {67, 15}, {87, 2}}));
    // The panel shrinks to 1 + 20 + 5 + 30 + 3 = 59 by 2 + 10 + 3 + 20 + 4 = 39.
    layout->fitsWidth = layout->fitsHeight = true;
    EXPECT_EQ(Corners(), (Points{{1, 15}, {26, 15}, {46, 2}}));
    EXPECT_EQ(panel->size(), Vec2(59, 39));
}

TEST_F(LayoutTest, ClosesTheGapWhenAnElementLeaves) {
    Corners();
    first->object().active(false);
    EXPECT_EQ(Corners()[1], Vec2(0, 40));
    first->object().active(true);
    first->ignoresLayout = true;
    EXPECT_EQ(Corners()[1], Vec2(0, 40));
    first->ignoresLayout = false;
    first->object().index(2);
    EXPECT_EQ(Corners(), (Points{{0, 40}, {30, 50}, {40, 50}}));

    layout->enabled(false);
    // The order of the children changes, but each keeps its old place.
    first->object().index(0);
    EXPECT_EQ(Corners(), (Points{{40, 50}, {0, 40}, {30, 50}})) << "nothing moves while it is off";
}
