#include "game/painting/doodling_data.h"

#include <exception>

#include "engine/base/log.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/lru_manager.h"

namespace game {

std::string DoodlingData::FilePath() {
    return PAVEN::WritableFiles::GetWritableFolderPath("P008_Doodling") + "DoodlingData.json";
}

void DoodlingData::Init() {
    const std::string path = FilePath();
    if (!PAVEN::WritableFiles::IsPathExist(path)) return;
    try {
        // Designs outlast every version.
        const Value file = ReadJson(LRUManager::Instance().ReadFileString(path, true).value_or(""));
        for (const auto& [key, record] : file.asRecord())
            if (record.isRecord()) ReadRecord(data_[key], record, path);
    } catch (const std::exception& error) {
        LogError("JsonTool:{}", error.what());
    }
}

const DoodlingDataInfo* DoodlingData::GetDoodlingDataInfo(std::string_view key) const {
    const auto found = data_.find(key);
    return found == data_.end() ? nullptr : &found->second;
}

void DoodlingData::UpdateDoodlingDataInfo(const std::string& key, DoodlingDataInfo info) {
    data_[key] = std::move(info);
    SaveDoodlingData();
}

void DoodlingData::SaveDoodlingData() const {
    Value::Record file;
    for (const auto& [key, info] : data_) file.emplace_back(key, WriteRecord(info));
    LRUManager::Instance().WriteFileString(FilePath(), WriteJson(std::move(file)));
}

}  // namespace game
