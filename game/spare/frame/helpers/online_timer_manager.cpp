/*
 * Counts named timers down by the time of each frame and tells listeners about each step and the
 * end. OnCreate reads the timers from the preferences, and Save writes them back as JSON, one line
 * of text per timer, when the game loses focus or quits. Time between two runs is not taken off,
 * since only OnFrame lowers a duration.
 */
#include "game/spare/frame/helpers/online_timer_manager.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/base/value.h"
#include "engine/storage/preferences.h"
#include "game/foundation/kept.h"
#include "game/foundation/string_utils.h"

namespace game {

COMPONENT(OnlineTimerManager, "OnlineTimerManager");

namespace {

using Timer = OnlineTimerManager::Timer;

constexpr const char* storedAs = "OnlineTimerManager_TimerDict";

// Like "OnlineRewards,1704067200.5,299.25,False".
std::string Write(const Timer& timer) {
    return fmt::format("{},{},{},{}", timer.name, timer.startTime, timer.duration,
                       timer.isExpired ? "True" : "False");
}

Timer Read(std::string_view text) {
    Timer timer;
    timer.name = TakeUntil(text, ",");
    // Each TakeUntil cuts the next part off the front of the text, so the order here has to be
    // that of Write; what is left at the end is the flag.
    const bool hasNumbers = StringUtils::TryParseDouble(TakeUntil(text, ","), timer.startTime) &&
                            StringUtils::TryParseDouble(TakeUntil(text, ","), timer.duration);
    timer.isExpired = text == "True";
    // OnCreate catches this for each timer on its own, so one bad entry costs only itself.
    if (!hasNumbers || (!timer.isExpired && text != "False")) throw std::runtime_error("it is no timer");
    return timer;
}

}  // namespace

Ref<OnlineTimerManager> OnlineTimerManager::instance() {
    return FindOrKeep<OnlineTimerManager>("OnlineTimerManager");
}

void OnlineTimerManager::OnCreate() {
    const std::string stored = Preferences::Text(storedAs);
    if (stored.empty()) return;
    // What can't be read is lost; the others are not.
    RunGuarded(this, "its stored timers", [&] {
        const Value timers = ReadJson(stored);
        for (const auto& [name, text] : timers.asRecord())
            RunGuarded(this, name,
                       [&] { _timerDict.Set(name, std::make_shared<Timer>(Read(text.asText()))); });
    });
}

void OnlineTimerManager::Save() const {
    Value::Record timers;
    // Expired timers are written too, so they are still there in the next run and don't report
    // their end again.
    for (const auto& [name, timer] : _timerDict) timers.emplace_back(name, Write(*timer));
    Preferences::Set(storedAs, WriteJson(std::move(timers), 4));
}

void OnlineTimerManager::OnFocus(bool focused) {
    // A phone may end a game in the background without a word, so waiting for OnQuit alone could
    // lose the timers.
    if (!focused) Save();
}

void OnlineTimerManager::OnFrame() {
    for (const auto& timer : _timerDict.Values()) {  // a copy: listeners may add and remove some
        // This goes on after the end as well: with 0.01 left, a frame of 0.02 gives -0.01, and
        // later frames go further down.
        timer->duration -= Clock::Delta();
        if (timer->isExpired) continue;
        onTimerUpdated(timer->name);
        // The flag and the duration are read again because a listener of onTimerUpdated may have
        // changed them through GetTimer, for instance by adding time.
        if (timer->isExpired || timer->duration > 0) continue;
        // Set before the event, so that listeners already find the timer expired.
        timer->isExpired = true;
        onTimerExpired(timer->name);
    }
}

void OnlineTimerManager::AddTimer(const std::string& timerName, double duration) {
    // The start is only noted and stored; the countdown does not use it.
    const std::chrono::duration<double> now = Clock::Date().time_since_epoch();
    _timerDict.Set(timerName, std::make_shared<Timer>(Timer{timerName, now.count(), duration}));
}

void OnlineTimerManager::RemoveTimer(const std::string& timerName) {
    if (ContainsTimer(timerName)) _timerDict.Remove(timerName);
}

double OnlineTimerManager::GetRemainingTime(const std::string& timerName) {
    double& duration = GetTimer(timerName).duration;
    // The limit is also written back, so asking at -3.2 sets the timer itself to 0.
    return duration = std::max(duration, 0.0);
}

std::vector<std::string> OnlineTimerManager::GetTimerNameList() const {
    auto names = _timerDict.Keys();
    return {names.begin(), names.end()};
}

}  // namespace game
