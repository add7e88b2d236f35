#include "game/panels/library/scroll_adaptor_base.h"

#include "engine/scene/blueprint.h"
#include "engine/ui/scroll_view.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using game::LazyLoadingManager;
using game::ScrollAdaptorBase;
using game::ScrollItemData;
using game::ScrollItemDataBase;
using game::ScrollListItem;

namespace {

struct Letter final : ScrollItemDataBase {
    explicit Letter(char its) : letter(its) {}
    char letter;
};

// What all rows were filled with.
std::string filled;

class LetterRow final : public ScrollListItem {
 public:
    void Refresh() override {
        Register([this] { filled += static_cast<Letter&>(*data).letter; });
    }
};
COMPONENT(LetterRow, "Test.LetterRow");

class LetterList final : public ScrollAdaptorBase {
 public:
    std::string told;

 private:
    std::vector<ScrollItemData> InitAllListItem() override {
        std::vector<ScrollItemData> all;
        for (const char letter : std::string("abcdefghij")) all.push_back(std::make_shared<Letter>(letter));
        return all;
    }
    void OnListRefresh() override { told += "refreshed "; }
    void OnRebuildContent() override { told += "rebuilt "; }
};
COMPONENT(LetterList, "Test.LetterList");

// Ten rows of 30 by 10 pixels, of which the window shows five.
class ScrollAdaptorTest : public Page {
 protected:
    ScrollAdaptorTest() { filled.clear(); }
    ~ScrollAdaptorTest() override { LazyLoadingManager::Instance().ClearAll(); }

    LetterList& Show(ScrollAdaptorBase::ScrollDir dir = ScrollAdaptorBase::ScrollDir::Vertical) {
        view->object().active(false);
        auto* list = view->object().Add<LetterList>();
        list->scrollDir = dir;
        list->itemTemplate = new Template(Blueprint::OfTemplate(
            ReadJson(
                R"({"name": "Row", "components": {"Engine.UiRect": {"size": [30, 10]}, "Test.LetterRow": {}}})"),
            "Row"));
        list->topSpace = list->bottomSpace = list->leftSpace = list->rightSpace = 0;
        list->gapSpaceX = list->gapSpaceY = 0;
        view->object().active(true);
        return *list;
    }
    static void Wait(int frames) {
        while (frames-- > 0) RunFrame();
    }
    // Where the first rows stand, counted rightwards and down, in rows.
    std::string Places() {
        Wait(2);
        std::string places;
        for (const auto* row : view->content->object().GetAllBelow<LetterRow>()) {
            const Vec2 at = Vec2(row->object().localPosition()) + row->rectTransform().rect().min;
            const Rect whole = view->content->rect();
            places += fmt::format("{}{} ", std::lround((at.x - whole.min.x) / 30),
                                  std::lround((whole.max.y - at.y) / 10 - 1));
        }
        return places;
    }

    ScrollView* view = [this] {
        auto* made = Lay("View", {{0, 0}, {100, 50}}, canvas->object())->object().Add<ScrollView>();
        made->content = Lay("Content", {{0, 0}, {100, 50}}, made->object())->rect();
        return made;
    }();
};

}  // namespace

TEST_F(ScrollAdaptorTest, FillsOneRowInAFrame) {
    LetterList& list = Show();
    EXPECT_FALSE(view->horizontal);
    RunFrame();
    const size_t first = filled.size();
    for (size_t i = 1; i < 4; i++) {
        RunFrame();
        EXPECT_EQ(filled.size(), first + i);
    }
    Wait(5);
    EXPECT_EQ(filled, "abcde");
    EXPECT_EQ(std::exchange(list.told, ""), "rebuilt refreshed ");

    // The next five come, and are gone again before it is the turn of most.
    list.scrollList()->ScrollTo(5);
    Wait(2);
    list.scrollList()->ScrollTo(0);
    Wait(10);
    EXPECT_EQ(filled.substr(0, 6), "abcdef");
    EXPECT_EQ(filled.substr(filled.size() - 5), "abcde");
    EXPECT_LE(filled.size(), 12u);
}

TEST_F(ScrollAdaptorTest, HoldsItsRecordsItself) {
    LetterList& list = Show();
    std::vector<ScrollItemData> copy = list.GetDatasCopy();
    ASSERT_EQ(copy.size(), 10u);
    const ScrollItemData third = copy[2];
    copy.clear();
    list.RemoveScrollItemData(third);
    list.RemoveScrollItemData(third);
    list.RemoveScrollItemData(0);
    list.Insert(1, third);
    std::string letters;
    for (const auto& each : list.GetDatasCopy()) letters += static_cast<Letter&>(*each).letter;
    EXPECT_EQ(letters, "bcdefghij");
}

TEST_F(ScrollAdaptorTest, AGridHasAsManyColumnsOrRowsAsItShould) {
    using enum ScrollAdaptorBase::EGridConstraint;
    LetterList& list = Show(ScrollAdaptorBase::ScrollDir::Grid);
    EXPECT_TRUE(view->horizontal && view->vertical);
    EXPECT_EQ(Places().substr(0, 12), "00 10 20 01 ");
    for (const auto& [constraint, count, places] :
         {std::tuple(FIXED_COLUMN_COUNT, 2, "00 10 01 11 "), std::tuple(FIXED_ROW_COUNT, 5, "00 10 01 11 "),
          std::tuple(FIXED_ROW_COUNT, 0, "00 10 20 30 ")}) {
        list.constraint = constraint;
        list.constraintCount = count;
        list.RemoveScrollItemData(list.GetDatasCopy().back());
        EXPECT_EQ(Places().substr(0, 12), places);
    }
}

TEST_F(ScrollAdaptorTest, NeedsAScrollView) {
    const ErrorLines errors;
    auto* list = SceneObject::Create("Bare")->Add<LetterList>();
    EXPECT_EQ(errors.lines.size(), 1u);
    EXPECT_FALSE(list->scrollList());
}

TEST_F(ScrollAdaptorTest, WhatARowWaitsForEndsWithIt) {
    auto* row = SceneObject::Create("Row")->Add<LetterRow>();
    for (const char letter : {'a', 'b'}) row->Register([=] { filled += letter; });
    row->UnRegister();
    for (const char letter : {'c', 'd'}) row->Register([=] { filled += letter; });
    LazyLoadingManager::Instance().Init();
    Wait(3);
    EXPECT_EQ(filled, "cd");

    for (const char letter : {'e', 'f', 'g'})
        LazyLoadingManager::Instance().RegisterRequest([=] { filled += letter; });
    Scenes::CreateEmpty("next");
    Scenes::Unload(Scenes::Named("test"));
    Wait(3);
    EXPECT_EQ(filled, "cde") << "the page is gone after a frame";
}
