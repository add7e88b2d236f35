#include "engine/base/log.h"

#include <cstdio>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/clock.h"

namespace engine {

namespace {

// Some hours of play; when it is full, the older half is forgotten.
constexpr size_t rememberedSize = 4 << 20;

// By their kind.
constexpr const char* labels[] = {"", "Warning: ", "Error: "};

// Objects and listeners live on this thread only.
const std::thread::id mainThread = std::this_thread::get_id();

struct Line {
    LogKind kind;
    std::string text;
};

// Never destroyed, because the ends of other things are logged too.
struct Logger {
    std::mutex mutex;
    bool on = true;
    std::string remembered;
    // What the listeners have not heard yet.
    std::vector<Line> untold;
    bool telling = false;
    Event<LogKind, std::string_view> listeners;
};

Logger& logger() {
    static Logger& logger = *new Logger;
    return logger;
}

void Write(LogKind kind, std::string_view text) {
    Logger& log = logger();
    const bool onMainThread = std::this_thread::get_id() == mainThread;
    // What a listener logs is told to none, or two that answer each other would never end.
    const bool isAnswer = onMainThread && log.telling;
    std::vector<Line> lines;
    {
        std::lock_guard lock(log.mutex);
        const char* label = labels[static_cast<int>(kind)];
        if (log.remembered.size() > rememberedSize) log.remembered.erase(0, rememberedSize / 2);
        log.remembered.append(label).append(text).append("\n");
        if (log.on || kind == LogKind::Error) {
            std::fputs(fmt::format("{:8.2f}  {}{}\n", Clock::UnscaledNow(), label, text).c_str(), stderr);
        }
        if (!isAnswer) log.untold.push_back({kind, std::string(text)});
        if (onMainThread && !isAnswer) lines.swap(log.untold);
    }
    if (lines.empty()) return;
    log.telling = true;
    for (const Line& line : lines) log.listeners(line.kind, line.text);
    log.telling = false;
}

}  // namespace

void Log(std::string_view text) { Write(LogKind::Plain, text); }

void LogWarning(std::string_view text) { Write(LogKind::Warning, text); }

void LogError(std::string_view text) { Write(LogKind::Error, text); }

bool LogSwitch() {
    std::lock_guard lock(logger().mutex);
    return logger().on;
}

void LogSwitch(bool on) {
    std::lock_guard lock(logger().mutex);
    logger().on = on;
}

bool WasLogged(std::string_view text) {
    std::lock_guard lock(logger().mutex);
    return logger().remembered.find(text) != std::string::npos;
}

Event<LogKind, std::string_view>& OnLog() { return logger().listeners; }

}  // namespace engine
