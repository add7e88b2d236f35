/*
 * Stamps a report with the local time, turns it into JSON and sends it. `ReportAd` writes and
 * sends in one go, while `Resend` takes a text that `Write` has made earlier, so a report that
 * waited keeps the time at which it was written.
 */
#include "game/promotion/report.h"

#include <chrono>
#include <cstdlib>
#include <ctime>

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "engine/base/text_parts.h"
#include "game/promotion/g.h"
#include "game/promotion/requests.h"

namespace game::MoreGame {

std::string Report::Write(ReportRequestModel report) {
    const std::tm now = fmt::localtime(std::chrono::system_clock::to_time_t(Clock::Date()));
    const long hours = now.tm_gmtoff / 3600;
    report.localTime = fmt::format("{:%Y-%m-%d %H:%M:%S}", now);
    // The sign is written apart from the number because a minus would use up one of the two
    // digits: -18000 seconds give -5 and "-05:00", 28800 give "+08:00".
    report.localTimeZone = fmt::format("{}{:02}:00", hours < 0 ? '-' : '+', std::abs(hours));
    // Inside a JSON text the escapes read as three plus signs again, so the meaning stays while
    // the mark itself cannot occur.
    return ReplaceAll(Requests::CommonRequests::ToJson(report), mark, R"(\u002b\u002b\u002b)");
}

Routine Report::Resend(std::string appKey, std::string data) {
    // `appKey` goes on by reference, which holds because `RequestInfo` signs before it returns.
    return Requests::RequestInfo<ReportResponseModel>(G::REPORT_URL_AD(), std::move(data), {}, appKey);
}

Routine Report::ReportAd(std::string appKey, std::string udid, std::string appId, std::string promoteAppId,
                         std::string deviceType, std::string channel, std::string version,
                         std::string actionType, std::string adSource, std::string adShowType,
                         std::string pictureId, std::string adLocation) {
    return Resend(std::move(appKey), Write({.udid = std::move(udid),
                                            .appId = std::move(appId),
                                            .promoteAppId = std::move(promoteAppId),
                                            .deviceType = std::move(deviceType),
                                            .channel = std::move(channel),
                                            .version = std::move(version),
                                            .actionType = std::move(actionType),
                                            .adSource = std::move(adSource),
                                            .adShowType = std::move(adShowType),
                                            .pictureId = std::move(pictureId),
                                            .adLocation = std::move(adLocation)}));
}

}  // namespace game::MoreGame
