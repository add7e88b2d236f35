#include <chrono>
#include <ctime>

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "game/bridge/pv_native.h"

namespace game::PAVEN {

void PVNative::AddCommonLocalNotifications(const std::string& morrowMsg, const std::string& day357Msg,
                                           const std::string& day468Msg) {
    using namespace std::chrono;
    const auto now = engine::Clock::Date();
    const std::tm today = fmt::localtime(system_clock::to_time_t(now));
    const auto secondsUntil = [&](int days, int hour) {
        std::tm then = today;
        then.tm_mday += days;
        then.tm_hour = hour;
        then.tm_min = then.tm_sec = 0;
        then.tm_isdst = -1;  // whatever holds by then
        const auto wait = system_clock::from_time_t(std::mktime(&then)) - now;
        return static_cast<float>(duration_cast<seconds>(wait).count());
    };
    const auto remind = [&](const std::string& texts, float wait) {
        AddLocalNotification(getRandomString(texts), wait, false, "notifi.mp3");
    };

    // Whoever plays at night is not reminded at night.
    const bool isEarly = today.tm_hour < 6;
    const bool isLate = today.tm_hour > 22;
    constexpr float oneDay = 86400;
    remind(morrowMsg, isEarly || isLate ? secondsUntil(isLate ? 1 : 0, 22) : oneDay);
    const int first = isEarly ? 1 : 2;
    for (int days : {0, 2, 4}) remind(day357Msg, secondsUntil(first + days, 12));
    for (int days : {1, 3, 5}) remind(day468Msg, secondsUntil(first + days, 18));
}

}  // namespace game::PAVEN
