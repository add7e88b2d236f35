#include "game/panels/library/page_view.h"

#include "tests/engine/ui/page.h"

using namespace engine;
using game::PageIndicator;
using game::PageView;

namespace {

// Three pages of 100 by 50 pixels behind a window of that size, and two dots above it for the three.
class PageViewTest : public Page {
 protected:
    PageViewTest() {
        int i = 0;
        for (const Color color : {Color{1, 0, 0, 1}, Color{0, 1, 0, 1}, Color{0, 0, 1, 1}}) {
            const float x = 100.0f * static_cast<float>(i);
            UiRect& page = Lay("Page", {{x, 0}, {x + 100, 50}}, content, color)->rect();
            page.anchorMin({0, 0.5f});
            page.anchorMax({0, 0.5f});
            page.pivot({0, 0.5f});
            page.position({x, 0});
            i++;
        }
        for (const float x : {0.0f, 20.0f})
            Lay("Dot", {{x, 0}, {x + 20, 20}}, dots->object())->sprite = x == 0 ? shown : hidden;
        dots->defaultState = hidden;
        dots->selectedState = shown;

        UiRect& rect = UiRect::Of(content);
        rect.anchorMin({0, 0.5f});
        rect.anchorMax({0, 0.5f});
        rect.position({0, 0});
        view->content = rect;
        view->vertical = false;
        view->pageIndicator = dots;
        view->onPageChange.Add([this] { changes++; });
        view->onScrollOver.Add([this] { arrivals++; });
        RunFrame();
    }
    ~PageViewTest() override {
        Fingers::Release({FingerSource::Touch, 1});
        Release();
    }

    float Scrolled() { return -view->content->position().x; }
    static void Wait(int frames) {
        while (frames-- > 0) RunFrame();
    }
    // Drags that far in so many frames.
    void Drag(float way, int frames) {
        Press({50, 25});
        for (int i = 1; i <= frames; i++)
            Move({50 + way * static_cast<float>(i) / static_cast<float>(frames), 25});
        Release();
    }

    PageView* view = Lay("View", {{0, 0}, {100, 50}}, canvas->object())->object().Add<PageView>();
    SceneObject& content = Lay<UiRect>("Content", {{0, 0}, {300, 50}}, view->object())->object();
    PageIndicator* dots = Lay<PageIndicator>("Dots", {{0, 60}, {40, 80}}, canvas->object());
    Ref<Sprite> shown = Sprite::Create(Texture::Create(Picture(2, 2, white))),
                hidden = Sprite::Create(Texture::Create(Picture(2, 2, yellow)));
    int changes = 0, arrivals = 0;
};

}  // namespace

TEST_F(PageViewTest, ASwipeOrALongDragTurnsThePage) {
    struct Case {
        int from;
        float way;
        int frames, to;
    };
    for (const auto& [from, way, frames, to] :
         {Case{0, -60, 4, 1}, Case{2, -60, 4, 2}, Case{1, 60, 4, 0}, Case{0, 60, 4, 0}, Case{0, -40, 4, 0},
          Case{0, -40, 30, 0}, Case{0, -60, 30, 1}, Case{1, 60, 30, 0}, Case{1, -60, 30, 2}}) {
        SCOPED_TRACE(fmt::format("{} by {} in {}", from, way, frames));
        view->GotoPage(from, false);
        EXPECT_EQ(Scrolled(), 100.0f * static_cast<float>(from));
        arrivals = 0;
        Drag(way, frames);
        Wait(60);
        EXPECT_EQ(view->currentPage(), to);
        EXPECT_EQ(Scrolled(), 100.0f * static_cast<float>(to));
        EXPECT_EQ(arrivals, 1);
    }
}

TEST_F(PageViewTest, GlidesAFifthOfTheWayInEachFrame) {
    view->GotoPage(2, true);
    RunFrame();
    EXPECT_FLOAT_EQ(Scrolled(), 40);
    view->GotoPage(2, false);
    RunFrame();
    EXPECT_FLOAT_EQ(Scrolled(), 72) << "it is on its way there already";
    EXPECT_EQ(changes, 1);
    Wait(60);
    EXPECT_EQ(Scrolled(), 200);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(PixelAt(50, 25), blue);
    view->NextPage();
    EXPECT_EQ(view->currentPage(), view->totalPage());
}

TEST_F(PageViewTest, OneFingerHoldsThePage) {
    Press({50, 25});
    Move({40, 25});
    Move({0, 25});
    const float held = Scrolled();
    Fingers::Press({FingerSource::Touch, 1}, {50, 25});
    RunFrame();
    Fingers::Move({FingerSource::Touch, 1}, {10, 25});
    Move({-20, 25});
    EXPECT_EQ(Scrolled(), held);
    Fingers::Release({FingerSource::Touch, 1});
    Wait(10);
    EXPECT_EQ(Scrolled(), held) << "the second one lets nothing go";

    world::TellFocus(false);
    Wait(60);
    EXPECT_EQ(Scrolled(), 0);
    Move({-90, 25});
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(PageViewTest, CanLetGoAtItsEdge) {
    view->dragEnableOutSide = false;
    Press({50, 25});
    Move({40, 25});
    Move({30, 25});
    const float held = Scrolled();
    Move({30, 55});
    Move({0, 25});
    EXPECT_EQ(Scrolled(), held);
}

TEST_F(PageViewTest, DotsShowThePageAndLeadThere) {
    const auto state = [&](int dot) { return dots->object().child(dot)->Get<Image>()->sprite; };
    Tap({30, 70});
    EXPECT_EQ(view->currentPage(), 1);
    EXPECT_EQ(state(0), hidden);
    EXPECT_EQ(state(1), shown);
    view->NextPage();
    EXPECT_EQ(state(1), hidden) << "the third page has no dot";
    view->PrevPage();
    EXPECT_EQ(state(1), shown);

    auto* made = Lay<PageIndicator>("Made", {{100, 60}, {200, 80}}, canvas->object());
    made->defaultState = hidden;
    made->selectedState = shown;
    made->space = 4;
    for (const int count : {4, 3}) {
        made->Build(count);
        RunFrame();
        EXPECT_EQ(made->object().childCount(), count);
    }
    EXPECT_EQ(UiRect::Of(*made->object().child(0)).position(), Vec2(-6, 0));
    EXPECT_EQ(UiRect::Of(*made->object().child(2)).position(), Vec2(6, 0));
}

TEST_F(PageViewTest, GoesDownAsWell) {
    int i = 0;
    for (SceneObject* page : content.children())
        UiRect::Of(*page).position({0, -50.0f * static_cast<float>(i++)});
    view->horizontal = false;
    view->vertical = true;
    view->Init();
    EXPECT_EQ(view->content->pivot(), Vec2(0.5f, 1));
    Press({50, 10});
    for (const float y : {30.0f, 60.0f, 80.0f}) Move({50, y});
    Release();
    Wait(60);
    EXPECT_EQ(view->currentPage(), 1);
    EXPECT_EQ(view->content->position(), Vec2(0, 50));
}
