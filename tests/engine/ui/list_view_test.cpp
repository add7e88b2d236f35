/*
 * Scrolls and edits a list whose rows show single letters, and checks which rows exist, where they
 * stand and when they are shown or recycled. The letters live in a string beside the list, and the
 * list knows only their number. Listeners look a letter up by index when a row is shown, so a test
 * has to change the string before it tells the list.
 */
#include "engine/ui/list_view.h"

#include <map>

#include "engine/scene/blueprint.h"
#include "engine/ui/scroll_view.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

// Rows are 30 by 10, seen through a window of 100 by 50. They show letters.
class ListViewTest : public Page {
 protected:
    ListViewTest() {
        view->content = content->rect();
        list->rowTemplate = new Template(Blueprint::OfTemplate(
            ReadJson(R"({"name": "Row", "components": {"Engine.UiRect": {"size": [30, 10]}}})"), "Row"));
        list->onShow.Add([&](SceneObject& row, int index) {
            // Rows are used again for other letters, so the letter is kept by row and overwritten
            // at each showing; recycling then reports the one shown last.
            letters[&row] = text[index];
            heard += std::string("+") + text[index];
        });
        list->onRecycle.Add([&](SceneObject& row) { heard += std::string("-") + letters[&row]; });
    }

    void Fill(const std::string& all, bool vertical) {
        view->vertical = vertical;
        view->horizontal = !vertical;
        // The string has to be complete before Append, because showing a row reads from it.
        text = all;
        list->Append(static_cast<int>(all.size()));
        RunFrame();
    }

    // The letters of the rows that stand in the content, with their places counted from its top left.
    std::string Seen() {
        RunFrame();
        std::map<int, std::string> byPlace;
        for (SceneObject* row : content->object().children()) {
            const UiRect& rect = UiRect::Of(*row);
            const Vec2 at = Vec2(row->localPosition()) + rect.rect().min - content->rect().rect().min;
            // Heights count from the bottom, so the row's place and its own height are taken from
            // the content's height to count from the top.
            const int x = std::lround(at.x), y = std::lround(content->rect().height() - at.y - rect.height());
            // The key sorts by line and then from left to right, which holds as long as x stays
            // below 1000.
            if (row->active())
                byPlace[y * 1000 + x] = letters[row] + std::to_string(x) + "," + std::to_string(y) + " ";
        }
        std::string seen;
        for (const auto& [place, row] : byPlace) seen += row;
        return seen;
    }

    std::string text, heard;
    std::map<SceneObject*, char> letters;
    ScrollView* view = Lay("View", {{0, 0}, {100, 50}}, canvas->object())->object().Add<ScrollView>();
    Image* content = Lay("Content", {{0, 0}, {100, 50}}, view->object());
    ListView* list = view->object().Add<ListView>();
};

}  // namespace

TEST_F(ListViewTest, ShowsOnlyWhatIsInTheWindow) {
    Fill("abcdefgh", false);
    EXPECT_EQ(std::exchange(heard, ""), "+a+b+c+d");
    EXPECT_EQ(Seen(), "a0,0 b30,0 c60,0 d90,0 ");
    EXPECT_EQ(content->rect().width(), 240);
    EXPECT_EQ(content->rect().position().x, 0);

    // The window now shows 65 to 165: c still reaches in until 90, and f begins at 150. The rows
    // of a and b are given back before e and f are shown.
    content->rect().position({-65, 0});
    EXPECT_EQ(Seen(), "c60,0 d90,0 e120,0 f150,0 ");
    EXPECT_EQ(std::exchange(heard, ""), "-a-b+e+f");
    EXPECT_EQ(content->object().childCount(), 4) << "rows are used again";

    // Scrolling stops at 240 - 100 = 140, so the last row ends at the window's edge instead of
    // starting at its left.
    list->ScrollTo(7);
    EXPECT_EQ(Seen(), "e120,0 f150,0 g180,0 h210,0 ");
    EXPECT_EQ(view->normalizedPosition().x, 1);
    list->ScrollTo(1);
    EXPECT_EQ(content->rect().position().x, -30);
    // An index outside the list is ignored rather than moved to the nearest end.
    for (int nowhere : {-1, 8}) list->ScrollTo(nowhere);
    EXPECT_EQ(content->rect().position().x, -30);
}

TEST_F(ListViewTest, WhatStaysVisibleKeepsItsRow) {
    Fill("abcdef", false);
    SceneObject* second = list->RowOf(1);
    heard.clear();
    text = "aXbcdef";
    list->Insert(1);
    EXPECT_EQ(Seen(), "a0,0 X30,0 b60,0 c90,0 ");
    // The new letter pushes d out of the window, while b and c move without being shown anew.
    EXPECT_EQ(std::exchange(heard, ""), "-d+X");
    EXPECT_EQ(list->IndexOf(*second), 2);

    text = "Xbcdef";
    list->Remove(0);
    // Removing gives the row back at once; the gap at the end is filled only in the next frame.
    EXPECT_EQ(std::exchange(heard, ""), "-a");
    EXPECT_EQ(Seen(), "X0,0 b30,0 c60,0 d90,0 ");
    EXPECT_EQ(heard, "+d");
    EXPECT_EQ(list->RowOf(1), second);
    EXPECT_EQ(list->count(), 6);
}

TEST_F(ListViewTest, RowsHaveTheirOwnSizes) {
    list->spacing = {5, 5};
    list->padding = {1, 2, 3, 4};
    Fill("abcdef", true);
    EXPECT_EQ(Seen(), "a1,4 b1,19 c1,34 d1,49 ");
    // The second row moves to 4 + 30 + 5 = 39, and the third would start at 54, below the window
    // of 50.
    UiRect::Of(*list->RowOf(0)).height(30);
    EXPECT_EQ(Seen(), "a1,4 b1,39 ");
    EXPECT_EQ(content->rect().height(), 4 + 30 + 5 * 15 + 2);
    // Zero is the bottom. The content is 111 high, so the window starts at 61, and c, from 54 to
    // 64, is still partly in it.
    view->normalizedPosition({0, 0});
    EXPECT_EQ(Seen(), "c1,54 d1,69 e1,84 f1,99 ");
    view->normalizedPosition({0, 1});
    EXPECT_EQ(Seen(), "a1,4 b1,39 ") << "it is as large as before";
}

TEST_F(ListViewTest, GridsHaveSeveralBesideEachOther) {
    list->beside = 2;
    Fill("abcde", true);
    EXPECT_EQ(Seen(), "a0,0 b30,0 c0,10 d30,10 e0,20 ");
    // Zero means to fit: three rows of 30 go into a width of 100.
    list->beside = 0;
    EXPECT_EQ(Seen(), "a0,0 b30,0 c60,0 d0,10 e30,10 ") << "as many as there is room for";
    view->vertical = false;
    list->beside = 2;
    // Sideways, a column is filled before the next one begins, so b stands below a.
    EXPECT_EQ(Seen(), "a0,0 c30,0 e60,0 b0,10 d30,10 ");
}

TEST_F(ListViewTest, ListenersMayChangeTheList) {
    list->onShow.Add([&](SceneObject&, int index) {
        // The letter goes first, so that the string and the list agree when Remove moves the later
        // rows up.
        if (text[index] == 'b') text.erase(index, 1), list->Remove(index);
    });
    Fill("abcd", false);
    EXPECT_EQ(Seen(), "a0,0 c30,0 d60,0 ");
    Destroy(list->RowOf(1));
    RunFrame();
    EXPECT_EQ(Seen(), "a0,0 c30,0 d60,0 ") << "a row that somebody destroyed is made again";
}
