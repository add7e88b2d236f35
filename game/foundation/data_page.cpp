#include "game/foundation/data_page.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/storage/preferences.h"

namespace game {

namespace {

// A count that is full stays so.
int Add(int count, int more) {
    return static_cast<int>(std::clamp<int64_t>(int64_t{count} + more, std::numeric_limits<int>::min(),
                                                std::numeric_limits<int>::max()));
}

}  // namespace

// --- DataPage

static std::string CountKey(PageNumber page) { return "DataPage_EnterPageCount_" + NameOf(page); }

void DataPage::WillGotoPage(PageNumber page) {
    willGotoPage_ = page;
    onWillGotoPage(page);
}

void DataPage::EnterPage(PageNumber page) {
    lastPage_ = currentPage_;
    currentPage_ = page;
    willGotoPage_ = PageNumber::None;
    onEnterPage(page);
    IncrementEnterPageCount(page, 1);
}

void DataPage::progress(float progress) {
    if (progress == progress_) return;
    progress_ = progress;
    onProgressChanged(progress);
}

bool DataPage::GetPageReady(PageNumber page) const {
    const auto found = pageReadyDict.find(page);
    return found == pageReadyDict.end() || found->second;
}

void DataPage::SetPageReady(PageNumber page, bool ready) {
    pageReadyDict[page] = ready;
    progress(ready ? 1 : 0);
}

int DataPage::GetEnterPageCount(PageNumber page) const { return Preferences::Int(CountKey(page)); }

void DataPage::SetEnterPageCount(PageNumber page, int value) { Preferences::Set(CountKey(page), value); }

int DataPage::IncrementEnterPageCount(PageNumber page, int value) {
    const int count = Add(GetEnterPageCount(page), value);
    SetEnterPageCount(page, count);
    return count;
}

// --- DataGuide

static std::string CountKey(std::string_view eventName) {
    return "DataGuide_EventCount_" + std::string(eventName);
}

int DataGuide::GetEventCount(std::string_view eventName) const {
    return Preferences::Int(CountKey(eventName));
}

void DataGuide::SetEventCount(std::string_view eventName, int value) {
    Preferences::Set(CountKey(eventName), value);
}

int DataGuide::IncrementEventCount(std::string_view eventName, int value) {
    const int count = Add(GetEventCount(eventName), value);
    SetEventCount(eventName, count);
    return count;
}

}  // namespace game
