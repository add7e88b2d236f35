/*
 * Runs the page that lists other games: a row of banners that turn by themselves, with a table
 * below. OpenP1 shows a single button first, and a tap on it leads to the list, or to a link when
 * there is nothing to list; OnClickMoreGame goes straight to the list. FetchData fills _banners
 * and _tables, and OpenP2 builds its items from them, so it must run before. Every opening and
 * closing is started through moving_ with Restart, so they share one slot for movement.
 */
#include "game/promotion/promote_ui_script.h"

#include <utility>

#include "engine/app/desktop.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/graphic.h"
#include "game/panels/library/page_view.h"
#include "game/promotion/banner_item_script.h"
#include "game/promotion/more_game_button_script.h"
#include "game/promotion/promote_manager.h"
#include "game/promotion/table_item_script.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PromoteUIScript, "PromoteUIScript");

// So far down, nothing of the list is seen.
constexpr float below = -2000;
// Both a row's height and the step to the next, so rows touch without gaps.
constexpr float rowHeight = 100;

void PromoteUIScript::OnCreate() {
    buttonTemplate_ = Resources::Load<Template>("MoreGameButton");
    const Vec2 screen = Screen::size();
    Need<CanvasScaler>().match(screen.x > screen.y ? 0 : 1);
    bgPanel->object().active(false);
    Mask->object().active(false);
    // Drops listeners added earlier, so that a tap isn't answered twice.
    close->onClick.Clear();
    close->onClick.Add(this, [this] { Restart(moving_, Close()); });

    // The panel is found by its place, so the order of the children matters. Without a second
    // child the whole object is destroyed.
    const SceneObject* second = object().child(1);
    Panel = second ? second->Get<UiRect>() : nullptr;
    if (!Panel) {
        LogError("Cannot apply safe area - no RectTransform found on {}", object().name());
        return Destroy(&object());
    }
    FitSafeArea();
}

// Turns the banners once more than three seconds have gathered in t. With a totalPage() of 4, the
// pages asked for are 0, 1, 2, 3, 4 and then 0 again. Before the list is first filled there is no
// page view, and only the time runs.
void PromoteUIScript::OnFrame() {
    FitSafeArea();
    constexpr float turnsAfter = 3;
    if (t > turnsAfter) {
        t = 0;
        if (mPageView)
            mPageView->GotoPage((mPageView->currentPage() + 1) % (mPageView->totalPage() + 1), true);
    }
    t += Clock::Delta();
}

// Called every frame because the area changes when the device turns; the comparison makes the
// usual frame cheap. Anchors are shares of the screen: from 60 to 1140 on a height of 1200 gives
// 0.05 and 0.95.
void PromoteUIScript::FitSafeArea() {
    const Rect area = SimulatedOr(Screen::safeArea());
    if (!Panel || area == LastSafeArea) return;
    LastSafeArea = area;
    const Rect used = Conform(area);
    Panel->anchorMin(used.min / Screen::size());
    Panel->anchorMax(used.max / Screen::size());
}

// --- The button

MoreGameButtonScript& PromoteUIScript::MoreGameButton() {
    if (!mMoreGameButton) {
        mMoreGameButton = buttonTemplate_->Make(P2->object().parent())->Need<MoreGameButtonScript>();
        // Behind the list, which can open by itself.
        mMoreGameButton->object().index(0);
        // Hidden from the start, because OpenP1 takes an active button for one that is already
        // open and does nothing.
        mMoreGameButton->Hide();
    }
    return *mMoreGameButton;
}

// The three sources passed in are ignored; the games come from PromoteManager through FetchData.
void PromoteUIScript::OpenP1(bool chinese, const GetModel&, const GetModels&, const GetModels&) {
    MoreGameButtonScript& button = MoreGameButton();
    if (button.object().active()) return;
    isChinese = chinese;
    button.Show();
    UiRect& rect = UiRect::Of(button.object());
    button.object().localScale({1, 1});
    // Anchors in opposite corners and no offsets make the button fill its parent.
    rect.anchorMin({0, 0});
    rect.anchorMax({1, 1});
    rect.offsetMin({0, 0});
    rect.offsetMax({0, 0});
    button.object().active(true);
    button.OnClick = [this] { ClickP1(); };
    P2->object().active(false);
    bgPanel->object().active(false);
}

void PromoteUIScript::ClickP1() {
    MoreGameButtonScript& button = MoreGameButton();
    if (!IsDataValid()) return OpenLink(button.DefaultURL);
    Restart(moving_, OpenP2());
    button.Hide();
}

// Not a mere question: it fetches the lists anew, and OpenP2 then shows those very lists. Both
// need at least one game.
bool PromoteUIScript::IsDataValid() {
    FetchData();
    return !_banners.empty() && !_tables.empty();
}

// Games without a picture yet are left out, so of five banners with two pictures here, two are
// shown. Asking has their pictures fetched, so a later opening may show more.
void PromoteUIScript::FetchData() {
    PromoteManager& promotion = *PromoteManager::Instance();
    _banners = promotion.GetBanners();
    _tables = promotion.GetTables();
    std::erase_if(_banners, [](const DisplayModel& each) { return !each.banner; });
    std::erase_if(_tables, [](const DisplayModel& each) { return !each.icon; });
}

// --- The list

void PromoteUIScript::OnClickMoreGame(std::function<void()> onClickClose) {
    // Called without a function, the earlier one stays in force.
    if (onClickClose) mOnClickClose = std::move(onClickClose);
    FetchData();
    // Unlike ClickP1, this opens the list even if it is empty.
    Restart(moving_, OpenP2());
}

// The background fades in first, then the list is filled out of sight and slides up. Mask is
// active from the first step to the last, that is, while things move.
Routine PromoteUIScript::OpenP2() {
    Mask->object().active(true);
    P2->object().active(false);
    bgPanel->object().active(true);
    co_await FadeBackground(1);
    P2->position({0, below});
    P2->object().active(true);
    // Filled before it comes, so that nobody sees it empty.
    ShowBanners();
    // After the banners, since the table is placed by the bannerHeight they set, and the height of
    // the root below adds up both.
    ShowTable();
    root->height(bannerRoot->height() + tableRoot->height());
    co_await SlideP2(0, Ease::OutCubic);
    Mask->object().active(false);
}

// The way of OpenP2 backwards. mOnClickClose is called once all is hidden, and it is kept, so
// later closings call it too until another is given.
Routine PromoteUIScript::Close() {
    SoundManager::PlaySound(closeSound);
    Mask->object().active(true);
    co_await SlideP2(below, Ease::InCubic);
    P2->object().active(false);
    co_await FadeBackground(0);
    bgPanel->object().active(false);
    Mask->object().active(false);
    if (mOnClickClose) mOnClickClose();
    Resources::ReleaseUnused();
}

void PromoteUIScript::CloseAll() {
    Restart(moving_, Close());
    if (mMoreGameButton) mMoreGameButton->Hide();
}

Routine PromoteUIScript::SlideP2(float height, Ease ease) {
    const Vec2 goal(0, height);
    co_await Animate(P2, &UiRect::position, &UiRect::position, goal, 0.5f).Ease(ease);
    // A change of pages ends all movement.
    P2->position(goal);
}

Routine PromoteUIScript::FadeBackground(float alpha) {
    Graphic& background = bgPanel->Need<Graphic>();
    co_await FadeTo(background, alpha, 0.4f);
    // Set outright for the same reason as in SlideP2: a fade cut short would leave the background
    // half clear.
    background.alpha(alpha);
}

// Makes a copy of a template for each game, in place of what was there.
template <class Item>
static void Fill(const UiRect& parent, const std::vector<DisplayModel>& games, const std::string& name,
                 Vec2 size, Vec2 step) {
    // The page is filled at every opening, so the items of the last one must go first.
    for (SceneObject* old : parent.object().children()) Destroy(old);
    const auto original = Resources::Load<Template>(name);
    for (int i = 0; i < static_cast<int>(games.size()); i++) {
        SceneObject* item = original->Make(&parent.object());
        item->Need<Item>().Setup(games[i], i);
        UiRect& rect = UiRect::Of(*item);
        rect.size(size);
        // With a step of (0, -100), the third item, at i = 2, sits at (0, -200).
        rect.position(step * static_cast<float>(i));
    }
}

// The banners lie side by side, each as wide as the list: three on a width of 1080 make a strip of
// 3240, and 1080 / 2.7 gives a height of 400.
void PromoteUIScript::ShowBanners() {
    const float width = P2->width();
    bannerHeight = width / 2.7f;
    bannerRoot->size({width * static_cast<float>(_banners.size()), bannerHeight});
    bannerView->height(bannerHeight);
    mPageView = bannerView->Need<PageView>();
    // It may have been left at a later one.
    mPageView->GotoPage(0, false);
    // Gives the first banner its full time before the page turns.
    t = 0;
    Fill<BannerItemScript>(*bannerRoot, _banners, "BannerItem", {width, bannerHeight}, {width, 0});
}

// Starts right below the banners. Seven games make a table 700 high.
void PromoteUIScript::ShowTable() {
    const float width = P2->width();
    tableRoot->size({width, rowHeight * static_cast<float>(_tables.size())});
    tableRoot->position({0, -bannerHeight});
    Fill<TableItemScript>(*tableRoot, _tables, "TableItem", {width, rowHeight}, {0, -rowHeight});
}

}  // namespace game
