#include "game/data/logger.h"

namespace game::PVLibraryTarnAssetBundle {

void Logger::LogError(PVLibraryTarnAssetBundle::ErrorCode code, std::string_view msg) {
    if (code != ErrorCode::None && code != ErrorCode::NotDefined) ErrorCode = code;
    engine::LogError(msg);
    if (engine::LogSwitch()) ErrorInfos.push_back({code, std::string(msg)});
}

}  // namespace game::PVLibraryTarnAssetBundle
