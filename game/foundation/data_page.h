// Where in the game the child is: DataPage::instance().currentPage().
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/event.h"
#include "game/foundation/page_number.h"

namespace game {

using namespace engine;

// A record of which there is one, for as long as the game runs.
template <class T>
class DataBase {
 public:
    static T& instance() {
        static T* const record = new T;  // others may still ask for it while the program ends
        return *record;
    }
};

class DataPage final : public DataBase<DataPage> {
 public:
    PageNumber lastPage() const { return lastPage_; }
    PageNumber currentPage() const { return currentPage_; }
    // None, except on the way from one page to the next.
    PageNumber willGotoPage() const { return willGotoPage_; }

    // Called when a page is going to be left, with the next one, and when that one is there.
    Event<PageNumber> onWillGotoPage, onEnterPage;

    void WillGotoPage(PageNumber page);
    void EnterPage(PageNumber page);

    // How far the next page is, from 0 to 1.
    float progress() const { return progress_; }
    void progress(float progress);
    // Only called when it has changed.
    Event<float> onProgressChanged;

    // Can it be shown? A page of which nobody said anything can.
    bool GetPageReady(PageNumber page) const;
    void SetPageReady(PageNumber page, bool ready);

    // How often a page was entered, in all runs.
    int GetEnterPageCount(PageNumber page) const;
    void SetEnterPageCount(PageNumber page, int value);
    int IncrementEnterPageCount(PageNumber page, int value);

 private:
    PageNumber lastPage_ = PageNumber::None, currentPage_ = PageNumber::None,
               willGotoPage_ = PageNumber::None;
    float progress_ = 1;
    std::unordered_map<PageNumber, bool> pageReadyDict;
};

// How often the child has met what it is guided to.
class DataGuide final : public DataBase<DataGuide> {
 public:
    struct EventType {
        using Name = std::string_view;
        static constexpr Name GuideColoring = "GuideColoring";
        static constexpr Name GuideKnead = "GuideKnead";
        static constexpr Name FinishGiftBox = "FinishGiftBox";
        static constexpr Name OnlineRewards = "OnlineRewards";
        static constexpr Name ClearColoring = "ClearColoring";
        static constexpr Name MagicColoring = "MagicColoring";
        static constexpr Name GuideDialog = "GuideDialog";
        static constexpr Name GuideMakeDialog = "GuideMakeDialog";
        static constexpr Name FirstEnterStartPage = "FirstEnterStartPage";
        static constexpr Name FirstEnterP001Piclist = "FirstEnterP001Piclist";
        static constexpr Name FirstEnterP002Coloring = "FirstEnterP002Coloring";
        static constexpr Name CustomerCome = "CustomerCome";
    };

    int GetEventCount(std::string_view eventName) const;
    void SetEventCount(std::string_view eventName, int value);
    int IncrementEventCount(std::string_view eventName, int value);
};

}  // namespace game
