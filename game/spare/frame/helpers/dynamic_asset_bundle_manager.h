// Bundles that no manifest knows: each is loaded from its file when it is first needed, and stays.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/storage/bundle.h"
#include "game/foundation/singletons.h"

namespace game {

class DynamicAssetBundleManager final : public MonoSingleton<DynamicAssetBundleManager> {
 public:
    bool IsExist(const std::string& key) const { return assetBundleDic.contains(key); }
    // Null when there is none.
    Ref<Bundle> GetAssetBundle(const std::string& key) const;
    // One that need not be unloaded stays when all others go. The first one of a key counts.
    void AddAssetBundle(const std::string& key, Ref<Bundle> ab, bool isNeedUnload);

    // Its assets always go with it.
    void UnloadAssetBundleByKey(const std::string& key, bool unloadAsset = true);
    void UnloadAllAssetBundle();

    static std::string GetAssetName(const std::string& key) { return key + ".webp"; }

    // The asset's name, or more of its path; one with another ending will do. Null when there is none. A
    // bundle's path may begin in the game's writable folder.
    template <class T>
    Ref<T> LoadAsset(const std::string& assetBundlePath, std::string_view assetName) {
        const Ref<Bundle> bundle = LoadAssetBundle(assetBundlePath);
        return bundle ? bundle->Load<T>(Find(bundle->Paths<T>(), assetName)) : nullptr;
    }
    template <class T>
    std::vector<Ref<T>> LoadAllAssets(const std::string& assetBundlePath) {
        std::vector<Ref<T>> assets;
        if (const Ref<Bundle> bundle = LoadAssetBundle(assetBundlePath))
            for (const std::string& path : bundle->Paths<T>()) assets.push_back(bundle->Load<T>(path));
        return assets;
    }

 private:
    // Null when there is no such file, or it is damaged; it is looked for again then.
    Ref<Bundle> LoadAssetBundle(const std::string& path);
    static std::string Find(const std::vector<std::string>& paths, std::string_view assetName);

    static inline std::unordered_map<std::string, Ref<Bundle>> assetBundleDic;
    static inline std::unordered_set<std::string> unNeedUnloadKey;
};

}  // namespace game
