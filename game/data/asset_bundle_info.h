// What the manifest knows of one bundle.
#pragma once

#include <atomic>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/fields.h"

namespace game::PVLibraryTarnAssetBundle {

using namespace engine;

// Shared, because downloads under way remember it.
class AssetBundleInfo {
 public:
    // The loaded bundle bears it too.
    std::string assetBundleName;
    // Below the game's bundle folder.
    std::string fileName;
    // Full paths in the project, in lower case.
    std::vector<std::string> assets;
    std::vector<std::string> scenes;
    // Bundles that must be loaded first, by name or file name.
    std::vector<std::string> dependencies;
    uint32_t crc = 0;
    // Of the file in bytes; 0 until it is known. Downloads read and write it on their own threads.
    int64_t size() const { return size_; }
    void size(int64_t size) { size_ = size; }
    // Is it copied before the game begins?
    bool isPreload = false;
    FIELDS(assetBundleName, fileName, assets, scenes, dependencies, crc, size, isPreload)

    // The loaded bundle's id; 0 while it is not loaded.
    int32_t hashCode = 0;
    // Its file is not complete meanwhile.
    bool isDownloading = false;

    std::string ToString() const;

 private:
    std::atomic<int64_t> size_ = 0;
};

}  // namespace game::PVLibraryTarnAssetBundle
