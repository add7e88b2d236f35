// Small files of plain data that the child's pictures need. They are kept for good.
#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/log.h"
#include "engine/base/value.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/lru_manager.h"

namespace game {

struct JsonTool {
    // On any thread. Says whether it has reached the disk.
    static bool SaveJson(const std::string& fileName, const engine::Value& obj) {
        engine::Log("SaveJson  {}", fileName);
        return PAVEN::WritableFiles::WriteFileString(fileName, engine::WriteJson(obj));
    }

    // Nothing when it can't be read: that is logged.
    static engine::Value ReadJson(const std::string& fileName, bool ignoreVersion) {
        engine::Log("ReadJson  {}", fileName);
        return ReadJsonByString(LRUManager::Instance().ReadFileString(fileName, ignoreVersion).value_or(""));
    }
    static engine::Value ReadJsonByString(std::string_view text) {
        try {
            return engine::ReadJson(text);
        } catch (const std::exception& error) {
            engine::LogError("JsonTool:{}", error.what());
            return {};
        }
    }
};

}  // namespace game
