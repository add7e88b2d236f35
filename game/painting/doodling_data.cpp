#include "game/painting/doodling_data.h"

#include "game/bridge/writable_files.h"
#include "game/painting/json_tool.h"

namespace game {

std::string DoodlingData::FilePath() {
    return PAVEN::WritableFiles::GetWritableFolderPath("P008_Doodling") + "DoodlingData.json";
}

void DoodlingData::Init() {
    const std::string path = FilePath();
    if (!PAVEN::WritableFiles::IsPathExist(path)) return;
    // Designs outlast every version.
    const Value file = JsonTool::ReadJson(path, true);
    if (!file.isRecord()) {
        // The next design begins a new one. Somebody may still save what was in it.
        const std::string damaged = PAVEN::WritableFiles::ReadFile(path).value_or("");
        PAVEN::WritableFiles::WriteFile(path + ".damaged", damaged);
        return;
    }
    for (const auto& [key, record] : file.asRecord())
        if (record.isRecord()) ReadRecord(data_[key], record, path);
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
    JsonTool::SaveJson(FilePath(), std::move(file));
}

}  // namespace game
