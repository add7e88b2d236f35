/*
 * Builds the paths of bundle files and looks after the folder, the network and the checksums
 * around them. Both path getters go through Below, which refuses a name that leads elsewhere and
 * otherwise puts it under a subfolder named after the game. The wait for the network shares the
 * static hasInput with the callback that it hands out.
 */
#include "game/data/utils.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/network/reachability.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/data/asset_bundle_manager.h"
#include "game/data/crc32.h"
#include "game/data/file_helper.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

namespace fs = std::filesystem;

namespace {

// A manifest may come from elsewhere, so its names must not reach other files. The system takes a name with a
// zero in it for a shorter one.
bool StaysInside(const fs::path& file) {
    // Only a whole part ".." is refused: "a/../b" fails, while "a..b" passes.
    return !file.is_absolute() && file.native().find('\0') == std::string::npos &&
           std::ranges::find(file, fs::path("..")) == file.end();
}

std::string Below(const std::string& folder, std::string_view file) {
    if (!StaysInside(file)) {
        LogError("\"{}\" can't be a bundle's file: it leads out of the folder", file);
        return "";
    }
    // For a GameName of "Demo", the file "x" ends up as folder/demo/x, in the package as in the
    // game's own folder.
    return folder + "/" + Lower(SettingReader::ScriptableObject()->GameName) + "/" + std::string(file);
}

}  // namespace

std::string Utils::INITIAL_PATH() { return Platform::STREAMING_ASSETS_PATH() + "/AssetBundle"; }
std::string Utils::LOCAL_RES_PATH() { return Platform::PERSISTENT_DATA_PATH() + "/AssetBundle"; }
// Lies within LOCAL_RES_PATH, so ClearObsoleteCache deletes it as well.
std::string Utils::LOCAL_CACHE_PATH() { return LOCAL_RES_PATH() + "/Cache"; }

std::string Utils::GetInitialFileFullName(std::string_view file) { return Below(INITIAL_PATH(), file); }
std::string Utils::GetFileFullName(std::string_view file) { return Below(LOCAL_RES_PATH(), file); }

Routine Utils::StartCopyInitialFile(std::string local_name) {
    return FileHelper::CopyStreamingAssetsToFile(GetInitialFileFullName(local_name),
                                                 GetFileFullName(local_name));
}

Routine Utils::CheckNetwork() {
    while (!IsNetworkReachable()) {
        if (const auto& ask = AssetBundleManager::AssetBundleDelegates::OnClickRetry) {
            // Either answer only ends the wait for input; what decides is the next look at the
            // network. Without a handler the loop looks again in each frame.
            ask([](bool again) {
                hasInput = true;
                Log("Clicked: {}", again ? "True" : "False");
            });
            co_await Until([] { return hasInput; });
        } else {
            co_await NextFrame();
        }
        // If this stayed true, the next round would ask and go on without waiting for the answer.
        hasInput = false;
    }
    hasInput = false;
}

std::string Utils::IsCacheClearedKey() { return "IsCleared_" + PVNative::Instance().GetThisAppVerName(); }

void Utils::ClearObsoleteCache() {
    if (!SettingReader::ScriptableObject()->IsClearCache || Preferences::Int(IsCacheClearedKey()) != 0)
        return;
    Log("Delete cached assetbundle: {}", fs::exists(LOCAL_RES_PATH()) ? "True" : "False");
    fs::remove_all(LOCAL_RES_PATH());
    // Written last: when remove_all throws, the mark is missing and the next call tries again. The
    // key holds the version's name, so a new version starts without a mark.
    Preferences::Set(IsCacheClearedKey(), 1);
}

uint32_t Utils::ComputeCRC32(std::istream& stream) { return CRC32().Compute(stream); }

uint32_t Utils::ComputeCRC32(const std::string& filename) {
    // Binary mode matters, as some systems change line ends in text mode, and with them the sum.
    std::ifstream file(filename, std::ios::binary);
    return file ? ComputeCRC32(file) : 0;
}

}  // namespace game::PVLibraryTarnAssetBundle
