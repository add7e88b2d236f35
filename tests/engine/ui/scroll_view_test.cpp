/*
 * Drags, turns and places a content of 300 pixels behind a window of 100, and checks how far it
 * has scrolled. Some tests go through simulated fingers and whole frames, others call the drag
 * methods directly with a PointerEvent. Between 0 and 200 the content rests where it is put;
 * beyond that it is led back over the following frames.
 */
#include "engine/ui/scroll_view.h"

#include "engine/input/wheel.h"
#include "engine/ui/rect_mask.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

class ScrollViewTest : public Page {
 protected:
    ScrollViewTest() {
        view->content = content->rect();
        view->vertical = false;
        // With the pivot at the lower left, position 0 means that the left edges meet; the
        // position is set afterwards because it is counted from the pivot.
        content->rect().pivot({0, 0});
        content->rect().position({0, 0});
        RunFrame();
    }

    // Content moves left as the view scrolls right, hence the sign.
    float Scrolled() { return -content->rect().position().x; }

    static void Wait(int frames) {
        while (frames-- > 0) RunFrame();
    }

    // A window of 100 by 50 pixels on something three times as wide.
    ScrollView* view = Lay("View", {{0, 0}, {100, 50}}, canvas->object())->object().Add<ScrollView>();
    Image* content = Lay("Content", {{0, 0}, {300, 50}}, view->object(), {0, 0, 1, 1});
};

}  // namespace

TEST_F(ScrollViewTest, FollowsTheFingerAndGlidesOn) {
    Press({90, 20});
    // These ten pixels only start the drag, and movement counts from 80 on: 60 gives 20, and 40
    // gives 40.
    Move({80, 20});
    EXPECT_EQ(Scrolled(), 0) << "it does not jump when the finger has come far enough";
    Move({60, 40});
    EXPECT_FLOAT_EQ(Scrolled(), 20);
    // The finger rose as well, but the view is not vertical.
    EXPECT_EQ(content->rect().position().y, 0);
    Move({40, 40});
    EXPECT_FLOAT_EQ(Scrolled(), 40);
    Release();
    Wait(60);
    const float glided = Scrolled();
    EXPECT_GT(glided, 60);
    EXPECT_LT(glided, 200);
    // A touch alone ends the glide, without any drag.
    Press({80, 20});
    Wait(2);
    const float stopped = Scrolled();
    Wait(10);
    EXPECT_EQ(Scrolled(), stopped);
    Release();

    view->inertia = false;
    Press({10, 20});
    Move({20, 20});
    Move({40, 20});
    Release();
    Wait(30);
    EXPECT_FLOAT_EQ(Scrolled(), stopped - 20);
}

TEST_F(ScrollViewTest, ComesBackFromBeyondItsEnds) {
    Press({10, 20});
    Move({20, 20});
    Move({100, 20});
    EXPECT_LT(Scrolled(), -10);
    // The finger went on for 80 pixels past the end, and the content follows only a part of that.
    EXPECT_GT(Scrolled(), -80) << "it resists";
    Release();
    Wait(120);
    EXPECT_EQ(Scrolled(), 0);

    const Ref<PointerEvent> event = PointerEvent::Create(0, {50, 20});
    content->rect().position({30, 0});
    // The content is already 30 past its end, and a drag without movement must not apply the
    // resistance to that again.
    view->OnBeginDrag(*event);
    view->OnDrag(*event);
    EXPECT_FLOAT_EQ(Scrolled(), -30) << "it does not jump when it is caught there";
    view->OnEndDrag(*event);

    content->rect().position({-500, 0});
    Wait(120);
    EXPECT_EQ(Scrolled(), 200);
    content->rect().width(50);
    Wait(120);
    EXPECT_EQ(Scrolled(), 0) << "what is smaller than the window rests where its pivot is";
}

TEST_F(ScrollViewTest, TellsWhereItIs) {
    std::vector<float> told;
    view->onChange.Add([&](Vec2 position) { told.push_back(position.x); });
    RunFrame();
    content->rect().position({-50, 0});
    Wait(3);
    view->normalizedPosition({1, 0});
    EXPECT_EQ(Scrolled(), 200);
    Wait(3);
    content->rect().width(500);
    Wait(3);
    // The range is 300 - 100 = 200, so 50 is 0.25; with a width of 500 it is 400, and 200 becomes
    // 0.5. Each change is told once, although three frames run.
    EXPECT_EQ(told, (std::vector<float>{0.25f, 1, 0.5f}));
    content->rect().width(50);
    EXPECT_EQ(view->normalizedPosition(), Vec2(0, 0));
}

TEST_F(ScrollViewTest, OthersCanDragItByHand) {
    const Ref<PointerEvent> event = PointerEvent::Create(0, {50, 20});
    view->OnDrag(*event);
    view->OnEndDrag(*event);
    EXPECT_EQ(Scrolled(), 0) << "nothing holds it yet";
    // Movement is measured from where the drag began, so repeated calls with the same position
    // still give 50 - 20 = 30.
    view->OnBeginDrag(*event);
    view->OnBeginDrag(*event);
    event->position = {20, 20};
    view->OnDrag(*event);
    view->OnDrag(*event);
    EXPECT_EQ(Scrolled(), 30);
    view->OnEndDrag(*event);
    view->OnEndDrag(*event);
    event->position = {0, 20};
    view->OnDrag(*event);
    EXPECT_EQ(Scrolled(), 30);
}

TEST_F(ScrollViewTest, WorksInTheWorldWithoutACanvas) {
    auto* cart = SceneObject::Create("Cart")->Add<ScrollView>();
    cart->viewport().size({1, 0});
    auto* load = SceneObject::Create("Load", &cart->object())->Add<UiRect>();
    load->size({3, 0.5f});
    load->pivot({0, 0.5f});
    load->position({-0.5f, 0});
    cart->content = load;
    const Ref<PointerEvent> event = PointerEvent::Create(0, {50, 20});
    cart->OnBeginDrag(*event);
    event->position = {30, 20};
    cart->OnDrag(*event);
    // Twenty pixels are 0.2 units of the world. The load is 2 units longer than the window, so
    // that is a tenth of the way.
    EXPECT_FLOAT_EQ(load->position().x, -0.7f);
    EXPECT_FLOAT_EQ(load->position().y, 0) << "though the window has no height";
    EXPECT_FLOAT_EQ(cart->normalizedPosition().x, 0.1f);
}

TEST_F(ScrollViewTest, TheWheelTurnsIt) {
    // A vertical turn scrolls a view that is only horizontal, 10 pixels a step; five steps back
    // stop at 0 without going past the end.
    Wheel::Turn({0, -1}, {50, 20});
    RunFrame();
    EXPECT_EQ(Scrolled(), 10);
    Wheel::Turn({0, 5}, {50, 20});
    RunFrame();
    EXPECT_EQ(Scrolled(), 0);
}
