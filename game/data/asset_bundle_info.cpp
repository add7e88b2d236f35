#include "game/data/asset_bundle_info.h"

#include <fmt/core.h>

namespace game::PVLibraryTarnAssetBundle {

std::string AssetBundleInfo::ToString() const {
    return fmt::format("\n{}\nsize: {}\ncrc : {:X}\nPreload: {}", assetBundleName, size(), crc,
                       isPreload ? "True" : "False");
}

}  // namespace game::PVLibraryTarnAssetBundle
