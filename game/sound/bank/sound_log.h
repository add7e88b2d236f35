// What the sounds tell of themselves: nothing, unless "SoundGlobalSetting" has its `audioLog` on.
#pragma once

#include <string>
#include <string_view>

namespace game::PVLibraryTarnSound {

enum class LogTag { All, SystemLog, EventLog, SubEventLog, SoundLog, TestLog, CaptureLog };

class SoundLog {
 public:
    static void Log(std::string_view message, LogTag tag = LogTag::All);
    static void LogWarning(std::string_view context, LogTag tag = LogTag::All);
    static void LogError(std::string_view context, LogTag tag = LogTag::All);
    // The same, whatever the switches say: a name or a clip that is missing would else go unnoticed.
    static void TellFault(std::string_view context, LogTag tag = LogTag::SystemLog);

    // Each line in that colour; without one, the text as it is.
    static std::string LogFormat(std::string_view context, std::string_view colour);
    static std::string_view GetLogTagStr(LogTag tag);
};

}  // namespace game::PVLibraryTarnSound
