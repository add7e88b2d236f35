#include "game/painting/doodling_data.h"

#include <filesystem>

#include "engine/base/files.h"
#include "game/bridge/writable_files.h"
#include "game/painting/json_tool.h"

namespace game {

namespace {

constexpr std::string_view folderName = "P008_Doodling";
constexpr const char* previous = ".previous";

std::string Folder() { return PAVEN::WritableFiles::GetWritableFolderPath(folderName); }

// Pictures are told by their full paths. The folder may have moved since, with all that is kept.
void FindPictures(DoodlingDataInfo& info) {
    for (auto* path : {&info.skirtPath, &info.bodyPath, &info.armLeftPath, &info.armRightPath}) {
        const size_t folder = path->value_or("").rfind(std::string(folderName) + '/');
        if (folder != std::string::npos) *path = Folder() + (*path)->substr(folder + folderName.size() + 1);
    }
}

}  // namespace

std::string DoodlingData::FilePath() { return Folder() + "DoodlingData.json"; }

void DoodlingData::Init() {
    for (const std::string& path : {FilePath(), FilePath() + previous}) {
        if (!PAVEN::WritableFiles::IsPathExist(path)) continue;
        // Designs outlast every version.
        const Value file = JsonTool::ReadJson(path, true);
        if (!file.isRecord()) {
            // Somebody may still save what was in it.
            SetAside(path);
            continue;
        }
        for (const auto& [key, record] : file.asRecord()) {
            if (!record.isRecord()) continue;
            ReadRecord(data_[key], record, path);
            FindPictures(data_[key]);
        }
        return;
    }
}

const DoodlingDataInfo* DoodlingData::GetDoodlingDataInfo(std::string_view key) const {
    const auto found = data_.find(key);
    return found == data_.end() ? nullptr : &found->second;
}

void DoodlingData::UpdateDoodlingDataInfo(const std::string& key, DoodlingDataInfo info) {
    UpdateLater(key, std::move(info))();
}

std::function<bool()> DoodlingData::UpdateLater(const std::string& key, DoodlingDataInfo info) {
    data_[key] = std::move(info);
    return Pack();
}

bool DoodlingData::Remove(const std::string& key) {
    const bool isKnown = data_.erase(key) > 0;
    if (isKnown) SaveDoodlingData();
    return isKnown;
}

std::function<bool()> DoodlingData::Pack() const {
    Value::Record file;
    for (const auto& [key, info] : data_) file.emplace_back(key, WriteRecord(info));
    return [path = FilePath(), file = Value(std::move(file))] {
        // When the new one can't be written, or is damaged one day, the one before it is read.
        std::error_code none;
        std::filesystem::rename(path, path + previous, none);
        return JsonTool::SaveJson(path, file);
    };
}

}  // namespace game
