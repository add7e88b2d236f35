/*
 * Turns the clock's time, as local time, into numbers joined by dashes without leading zeros, so
 * sorted texts don't follow the calendar: "2024-10-1" comes before "2024-3-7".
 */
#include "game/panels/g.h"

#include <fmt/chrono.h>

#include "engine/base/clock.h"

namespace game::Shell {

static std::string Write(const std::tm& day) {
    return fmt::format("{}-{}-{}", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday);
}

static std::tm Now() { return fmt::localtime(std::chrono::system_clock::to_time_t(Clock::Date())); }

std::string G::GetDateString() { return Write(Now()); }

std::string G::GetTimeString() {
    // Read once, so date and time belong to the same moment even around midnight.
    const std::tm now = Now();
    return fmt::format("{}-{}-{}-{}", Write(now), now.tm_hour, now.tm_min, now.tm_sec);
}

}  // namespace game::Shell
