// Reports that wait to be sent, also until another day.
#pragma once

#include <cstddef>
#include <deque>
#include <string>

namespace game::MoreGame {

class ReportQueue {
 public:
    // Beyond that, the oldest go.
    static constexpr size_t SaveMaxNum = 2000;
    static constexpr const char* MORE_GAME_REPORT_EVENT = "MORE_GAME_REPORT_EVENT";

    bool empty() const { return mReportLog.empty(); }
    size_t size() const { return mReportLog.size(); }
    // Has any come since they were saved?
    bool mNeedToSave = false;

    void Add(std::string report);
    // Takes out the oldest.
    std::string Take();

    // Adds those of the last time, once.
    void Load();
    void SaveReportLog();

 private:
    std::deque<std::string> mReportLog;
    bool isLoaded_ = false;
};

}  // namespace game::MoreGame
