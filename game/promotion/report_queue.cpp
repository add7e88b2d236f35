/*
 * Keeps reports in order of arrival and stores them as one text in the preferences, each followed
 * by the mark. `Load` splits that text again, and `SaveReportLog` calls it first, since saving
 * overwrites what was stored.
 */
#include "game/promotion/report_queue.h"

#include <utility>

#include "engine/base/text_parts.h"
#include "engine/storage/preferences.h"
#include "game/promotion/report.h"

namespace game::MoreGame {

using namespace engine;

void ReportQueue::Add(std::string report) {
    if (mReportLog.size() >= SaveMaxNum) mReportLog.pop_front();
    mReportLog.push_back(std::move(report));
    mNeedToSave = true;
}

std::string ReportQueue::Take() {
    // The queue must not be empty here; ask `empty()` first.
    std::string report = std::move(mReportLog.front());
    mReportLog.pop_front();
    return report;
}

void ReportQueue::Load() {
    if (std::exchange(isLoaded_, true)) return;
    for (std::string& report : Split(Preferences::Text(MORE_GAME_REPORT_EVENT), Report::mark))
        if (!report.empty()) mReportLog.push_back(std::move(report));
}

void ReportQueue::SaveReportLog() {
    // Whoever stops playing in the first frame keeps the old ones.
    Load();
    mNeedToSave = false;
    std::string all;
    // The text ends with a mark too, as in "a+++b+++"; `Load` skips empty parts for that reason.
    for (const std::string& report : mReportLog) all.append(report).append(Report::mark);
    Preferences::Set(MORE_GAME_REPORT_EVENT, all);
}

}  // namespace game::MoreGame
