// What the bundles tell of their errors.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/log.h"

namespace game::PVLibraryTarnAssetBundle {

enum class ErrorCode {
    None,
    HttpOrNetworkError,
    NotFound,
    ManifestNull,
    ExceptionError,
    // An error that has only a text.
    NotDefined,
    NotInitialized
};

struct ErrorInfo {
    ErrorCode code;
    std::string msg;
};

class Logger {
 public:
    // The last one that was logged, but for those that have only a text.
    static inline PVLibraryTarnAssetBundle::ErrorCode ErrorCode = ErrorCode::None;
    // All errors that were logged while the log was on.
    static inline std::vector<ErrorInfo> ErrorInfos;

    static void LogError(PVLibraryTarnAssetBundle::ErrorCode code, std::string_view msg);
    template <class... Args>
    static void LogError(fmt::format_string<Args...> format, Args&&... args) {
        LogError(ErrorCode::NotDefined, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Log(fmt::format_string<Args...> format, Args&&... args) {
        engine::Log(fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void LogWarning(fmt::format_string<Args...> format, Args&&... args) {
        engine::LogWarning(fmt::format(format, std::forward<Args>(args)...));
    }
};

}  // namespace game::PVLibraryTarnAssetBundle
