#include "game/painting/dress_pictures.h"

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <utility>

#include "engine/base/background.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace game {

namespace {

// Errors are logged where they occur, but for those of the first folder.
bool Save(const std::filesystem::path& folder, const DressPictures& pictures,
          const std::function<bool()>& writeRecord) {
    // The page may be left, and another one opened, while a dress is being saved.
    static std::mutex one;
    const std::scoped_lock lock(one);
    std::filesystem::path fresh = folder;
    fresh += ".new";
    std::error_code error;
    std::filesystem::remove_all(fresh, error);  // what was left when the game was killed
    std::filesystem::create_directories(fresh, error);
    if (error) LogError("The folder {} can't be made: {}", fresh.string(), error.message());
    const bool written = !error && std::ranges::all_of(pictures, [&](const auto& picture) {
        return WriteFile(fresh / picture.first, picture.second.EncodePng());
    });
    const bool saved = written && ReplaceFolder(folder, fresh);
    if (!saved) std::filesystem::remove_all(fresh, error);
    return saved && writeRecord();
}

}  // namespace

DressSaving::DressSaving(std::string folder, DressPictures pictures, std::function<bool()> writeRecord) {
    // A folder's path often ends with "/", which is no part of its name.
    if (folder.ends_with('/')) folder.pop_back();
    RunInBackground([state = state_, folder = std::move(folder), pictures = std::move(pictures),
                     writeRecord = std::move(writeRecord)](auto) {
        *state = Save(folder, pictures, writeRecord) ? State::Succeeded : State::Failed;
        state->notify_all();
    });
}

}  // namespace game
