#include "game/foundation/data_page.h"

#include <gtest/gtest.h>

#include "engine/storage/preferences.h"

using namespace game;
using enum PageNumber;

TEST(DataPageTest, KnowsWhereTheChildIsAndHowOftenItWasThere) {
    Preferences::RemoveAll();
    DataPage data;
    std::string told;
    data.onWillGotoPage.Add([&](PageNumber page) { told += "to " + NameOf(page) + " "; });
    data.onEnterPage.Add([&](PageNumber page) { told += "in " + NameOf(page) + " "; });
    data.onProgressChanged.Add(
        [&](float progress) { told += std::to_string(static_cast<int>(progress)) + " "; });
    EXPECT_EQ(data.currentPage(), None);
    EXPECT_TRUE(data.GetPageReady(P003));

    data.EnterPage(P001);
    data.WillGotoPage(P003);
    EXPECT_EQ(data.willGotoPage(), P003);
    data.SetPageReady(P003, false);
    data.SetPageReady(P004, false);
    EXPECT_FALSE(data.GetPageReady(P003));
    data.SetPageReady(P003, true);
    data.EnterPage(P003);
    EXPECT_EQ(told, "in P001 to P003 0 1 in P003 ");
    EXPECT_EQ(data.lastPage(), P001);
    EXPECT_EQ(data.currentPage(), P003);
    EXPECT_EQ(data.willGotoPage(), None);

    EXPECT_EQ(data.IncrementEnterPageCount(P003, 2), 3);
    EXPECT_EQ(Preferences::Int("DataPage_EnterPageCount_P003"), 3);
    Preferences::RemoveAll();
}

TEST(DataPageTest, FindsTheSceneOfAPageAndBack) {
    using Dict = PageNumberSceneNameDict;
    EXPECT_EQ(Dict::GetSceneName(P008), "p008_Doodling");
    EXPECT_EQ(Dict::GetPageNumber("p008_Doodling"), P008);
    EXPECT_EQ(Dict::GetPageNumber("P008_Doodling"), P000);
    EXPECT_THROW(Dict::GetSceneName(P002), std::out_of_range);
}
