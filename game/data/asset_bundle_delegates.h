// What the bundles ask the game.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace game::PVLibraryTarnAssetBundle {

// An empty one is not asked.
struct AssetBundleDelegates {
    // Asks the player whether to try again, and passes the answer on.
    static inline std::function<void(std::function<void(bool)> answer)> OnClickRetry;
    // Stores a bundle that has come.
    static inline std::function<void(std::string_view bytes, const std::string& url,
                                     const std::string& fileName)>
        OnDownloadedAssetBundle;
    // Without it, all are.
    static inline std::function<bool(const std::string& bundle)> IsAssetBundleShouldBeCached;
};

}  // namespace game::PVLibraryTarnAssetBundle
