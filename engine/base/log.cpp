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

struct Line {
    LogKind kind;
    std::string text;
};

// Never destroyed, because the ends of other things are logged too.
struct Logger {
    std::mutex mutex;
    bool on = true;
    std::string remembered;
    // What the listeners have not heard yet. They all live on the main thread.
    std::vector<Line> untold;
    const std::thread::id mainThread = std::this_thread::get_id();
    bool telling = false;
    Event<LogKind, std::string_view> listeners;
};

Logger& logger() {
    static Logger& logger = *new Logger;
    return logger;
}

const char* Label(LogKind kind) {
    switch (kind) {
        case LogKind::Plain: return "";
        case LogKind::Warning: return "Warning: ";
        case LogKind::Error: return "Error: ";
    }
    return "";
}

// Lines that a listener logs are told to none, or two that answer each other would never end.
void TellListeners() {
    Logger& log = logger();
    if (std::this_thread::get_id() != log.mainThread || log.telling) return;
    log.telling = true;
    std::vector<Line> lines;
    {
        std::lock_guard lock(log.mutex);
        lines.swap(log.untold);
    }
    for (const Line& line : lines) log.listeners(line.kind, line.text);
    log.telling = false;
}

void Write(LogKind kind, std::string_view text) {
    Logger& log = logger();
    {
        std::lock_guard lock(log.mutex);
        if (log.remembered.size() + text.size() > rememberedSize) log.remembered.erase(0, rememberedSize / 2);
        log.remembered.append(text).append("\n");
        if (log.on || kind == LogKind::Error) {
            std::string line = fmt::format("{:8.2f}  {}{}\n", Clock::UnscaledNow(), Label(kind), text);
            std::fwrite(line.data(), 1, line.size(), stderr);
        }
        log.untold.push_back({kind, std::string(text)});
    }
    TellListeners();
}

}  // namespace

void Log(std::string_view text) {
    Write(LogKind::Plain, text);
}

void LogWarning(std::string_view text) {
    Write(LogKind::Warning, text);
}

void LogError(std::string_view text) {
    Write(LogKind::Error, text);
}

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

Event<LogKind, std::string_view>& OnLog() {
    return logger().listeners;
}

}  // namespace engine
