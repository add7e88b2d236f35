// Tells the makers what was seen of their other games.
#pragma once

#include <string>

#include "engine/motion/routine.h"
#include "game/promotion/promotion_records.h"

namespace game::MoreGame {

class Report {
 public:
    // Between reports that wait together; none holds it.
    static constexpr const char* mark = "+++";

    // The report as it is sent, with the time of this moment.
    static std::string Write(ReportRequestModel report);

    // Sends one that has waited. Whether it arrives is not asked.
    static Routine Resend(std::string appKey, std::string data);
    // Sends one at once.
    static Routine ReportAd(std::string appKey, std::string udid, std::string appId, std::string promoteAppId,
                            std::string deviceType, std::string channel, std::string version,
                            std::string actionType, std::string adSource, std::string adShowType,
                            std::string pictureId, std::string adLocation);
};

}  // namespace game::MoreGame
