/*
 * Puts a tag before each message and hands it to the engine's log. Plain messages, warnings and
 * errors pass only while both switches are on, the general one and that of the sounds; faults skip
 * this check. Only plain messages get their tag's colour.
 */
#include "game/sound/bank/sound_log.h"

#include <array>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "game/foundation/setting_asset.h"
#include "game/sound/bank/sound_global_setting.h"

namespace game::PVLibraryTarnSound {

namespace {

struct Look {
    std::string_view tag, colour;
};

// The tag's value is the index, so a new tag needs its row at the same place. A value past the end
// gets the first row, which has an empty tag text.
const Look& LookOf(LogTag tag) {
    static constexpr std::array<Look, 7> looks{{{"", "#EE8404"},
                                                {"系统日志", "#9579E7"},
                                                {"事件日志", "#E0D77C"},
                                                {"子事件日志", "#8980EF"},
                                                {"音效日志", "#7AD2C4"},
                                                {"测试日志", "#ffffff"},
                                                {"捕获日志", "#7AD2C4"}}};
    const auto index = static_cast<size_t>(tag);
    return looks[index < looks.size() ? index : 0];
}

std::string Tagged(std::string_view text, LogTag tag) {
    return fmt::format("{} : {}", LookOf(tag).tag, text);
}

// Settings that are missing count as switched off, so nothing here needs them to be loaded.
bool IsOn() {
    const auto settings = SettingReader::ScriptableObject();
    const auto sounds = SoundGlobalSetting::Instance();
    return settings && settings->IsLogEnabled && sounds && sounds->audioLog;
}

}  // namespace

void SoundLog::Log(std::string_view message, LogTag tag) {
    if (IsOn()) engine::Log(LogFormat(Tagged(message, tag), LookOf(tag).colour));
}

void SoundLog::LogWarning(std::string_view context, LogTag tag) {
    if (IsOn()) engine::LogWarning(Tagged(context, tag));
}

void SoundLog::LogError(std::string_view context, LogTag tag) {
    if (IsOn()) engine::LogError(Tagged(context, tag));
}

void SoundLog::TellFault(std::string_view context, LogTag tag) { engine::LogError(Tagged(context, tag)); }

std::string SoundLog::LogFormat(std::string_view context, std::string_view colour) {
    if (colour.empty()) return std::string(context);
    if (context.find('\n') == context.npos) return fmt::format("<color={}>{}</color>", colour, context);
    std::string text;
    // Each line gets its own pair of colour tags. Every line also ends with a line break, even the
    // last, so "a\nb" comes back with one more break than it had.
    for (const std::string& line : Split(context, "\n"))
        text += fmt::format("<color={}>{}</color>\n", colour, line);
    return text;
}

std::string_view SoundLog::GetLogTagStr(LogTag tag) { return LookOf(tag).tag; }

}  // namespace game::PVLibraryTarnSound
