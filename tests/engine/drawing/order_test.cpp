/*
 * Stacks squares of different colours on one place and reads a pixel there to see which was drawn
 * last. Sorting layer, order, depth and place in the tree are compared in turn, and a sorting
 * group enters this as one thing with an order of its own. Top draws a new frame, so it sees the
 * changes made before it. The last test compares many renderers with a plain sort instead of
 * looking at pixels.
 */
#include "engine/drawing/drawn_behind.h"
#include "engine/drawing/sorting_group.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

class Order : public SmallScreen {
 protected:
    SpriteRenderer* Square(Color32 color, int order = 0, SceneObject* parent = nullptr) {
        SpriteRenderer* square = Put(Picture(10, 10, color), {0, 0, 0}, parent);
        square->order(order);
        return square;
    }
    static Color32 Top() { return PixelAt(100, 50); }
};

}  // namespace

TEST_F(Order, GoesByLayerThenOrderThenDepthThenTree) {
    SpriteRenderer* first = Square(red);
    SpriteRenderer* second = Square(green);
    EXPECT_EQ(Top(), green);
    first->object().index(1);
    EXPECT_EQ(Top(), green) << "the camera is the first in the tree";
    first->object().index(2);
    EXPECT_EQ(Top(), red);
    second->object().localPosition({0, 0, -1});
    EXPECT_EQ(Top(), green) << "the nearer one";
    first->order(1);
    EXPECT_EQ(Top(), red);
    second->sortingLayer("Foreground");
    EXPECT_EQ(Top(), green);
    second->enabled(false);
    EXPECT_EQ(Top(), red);
    EXPECT_GT(first->drawnAt(), second->drawnAt());
}

TEST_F(Order, GroupsAreDrawnAsOne) {
    SceneObject* outer = SceneObject::Create("Outer");
    auto* outerGroup = outer->Add<SortingGroup>();
    SceneObject* inner = SceneObject::Create("Inner", outer);
    auto* innerGroup = inner->Add<SortingGroup>();
    Square(red, 100, inner);
    Square(green, 50, outer);
    Square(blue, 10);

    EXPECT_EQ(Top(), blue) << "orders within a group mean nothing outside";
    // 11 beats blue's 10 for the whole group. Inside it, green's 50 stands against the inner
    // group's 0, not against red's 100.
    outerGroup->order(11);
    EXPECT_EQ(Top(), green) << "nor those within the inner one";
    innerGroup->order(51);
    EXPECT_EQ(Top(), red);
    innerGroup->order(0);
    innerGroup->enabled(false);
    EXPECT_EQ(Top(), red) << "its members belong to the outer one now";
    outerGroup->order(9);
    EXPECT_EQ(Top(), blue);
    outerGroup->enabled(false);
    EXPECT_EQ(Top(), red);
}

TEST_F(Order, AGroupCanLieBehindAllThatStandBesideTheOneAroundItOrBelongToNone) {
    SceneObject* outer = SceneObject::Create("Outer");
    outer->Add<SortingGroup>()->order(5);
    SceneObject* inner = SceneObject::Create("Inner", outer);
    inner->Add<SortingGroup>()->order(5);
    Square(red, 0, inner);
    Square(green, -5);
    EXPECT_EQ(Top(), red);
    auto* behind = inner->Add<DrawnBehind>();
    EXPECT_EQ(Top(), green);
    behind->enabled(false);
    EXPECT_EQ(Top(), red);
    Square(blue, 9);
    EXPECT_EQ(Top(), blue);
    inner->Add<DrawnApart>();
    // Apart from the outer group, this 10 is compared with blue's 9 directly; the outer group's 5
    // would lose.
    inner->Need<SortingGroup>().order(10);
    EXPECT_EQ(Top(), red);
}

// Compares with a plain sort after all kinds of changes.
TEST_F(Order, HoldsWhateverChanges) {
    std::vector<SpriteRenderer*> all;
    for (int i = 0; i < 300; i++) all.push_back(Square(white, i * 7 % 13));
    const auto changeSome = [&](int round) {
        for (int i = 0; i < round * 30; i++) {
            SpriteRenderer* each = all[(i * 31 + round) % all.size()];
            each->order((i * 17 + round) % 13);
            each->object().localPosition({0, 0, static_cast<float>(i % 5 - 2)});
        }
    };
    for (int round = 0; round < 6; round++) {
        // Round 0 changes nothing and checks the order after creation; round 5 changes 150. As 31
        // and 300 have no common divisor, no renderer is changed twice in a round.
        changeSome(round);
        RunFrame();
        std::vector<SpriteRenderer*> expected = all;
        std::ranges::stable_sort(expected, {}, [](SpriteRenderer* each) {
            // A greater z is farther away and drawn earlier, hence the minus. The sort is stable,
            // so equals keep the order they were made in, which is that of the tree.
            return std::pair(each->order(), -each->object().worldPosition().z);
        });
        EXPECT_TRUE(std::ranges::is_sorted(expected, {}, &Renderer::drawnAt)) << "round " << round;
    }
}
