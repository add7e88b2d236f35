// Where bundles lie, in the package and in the game's own folder, and how they get from one to the other.
#pragma once

#include <array>
#include <cstdint>
#include <istream>
#include <string>
#include <string_view>

#include "engine/motion/routine.h"

namespace game::PVLibraryTarnAssetBundle {

using namespace engine;

class Utils {
 public:
    static constexpr std::string_view MAIN_MANIFEST_FILE_NAME = "AssetBundle";
    static constexpr std::string_view RESOURCES_MANIFEST_FILE_NAME = "ResourcesManifest.cfg";
    static constexpr std::string_view ROOT_FOLDER_NAME = "AssetBundle";
    static constexpr std::string_view NATIVE_MANIFEST_EXTENSION = ".manifest";
    static constexpr std::array MAIN_CONFIG_NAME_ARRAY{MAIN_MANIFEST_FILE_NAME, RESOURCES_MANIFEST_FILE_NAME};
    static std::string INITIAL_PATH();
    static std::string LOCAL_RES_PATH();
    static std::string LOCAL_CACHE_PATH();

    // Did somebody answer the question about the network?
    static inline bool hasInput = false;

    // A bundle's file in the package, and where the game keeps it. Both are empty, with a log line, for a
    // name that leads out of the folder.
    static std::string GetInitialFileFullName(std::string_view file);
    static std::string GetFileFullName(std::string_view file);
    static Routine StartCopyInitialFile(std::string local_name);

    // Waits until there is a network, and asks the player about it meanwhile.
    static Routine CheckNetwork();
    // Deletes what earlier versions left, once for each version, if the settings want it.
    static void ClearObsoleteCache();

    static uint32_t ComputeCRC32(std::istream& stream);
    // 0 when there is no such file.
    static uint32_t ComputeCRC32(const std::string& filename);

 protected:
    static std::string IsCacheClearedKey();
};

}  // namespace game::PVLibraryTarnAssetBundle
