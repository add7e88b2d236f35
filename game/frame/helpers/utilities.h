// What the whole game gets its assets with:
// Utilities::LoadByRelativePath<Sprite>("Contents/Common/Star.dyn"). Beside it stand pictures that the child
// made, and small helpers for lists, numbers and paths.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/base/random.h"
#include "game/data/resources_manager.h"

namespace engine {
class RenderTexture;
class ScrollView;
class Texture;
}  // namespace engine

namespace game {

using namespace engine;

class Utilities {
    using ResourcesManager = PVLibraryTarnAssetBundle::ResourcesManager;

 public:
    using Retry = ResourcesManager::Retry;

    // --- Assets, in any letter case

    // Null when there is none.
    template <class T>
    static Ref<T> LoadByRelativePath(std::string_view assetName) {
        return ResourcesManager::Load<T>(assetName);
    }
    // Fetches what is not there. The hook asks whether to try again.
    template <class T>
    static Promise<Ref<T>> LoadByRelativePathPromise(std::string_view assetName, Retry onClickRetry = {}) {
        return ResourcesManager::LoadPromise<T>(assetName, std::move(onClickRetry));
    }
    template <class T>
    static Promise<Ref<T>> LoadPromise(std::string_view assetName, Retry onClickRetry = {}) {
        return LoadByRelativePathPromise<T>(assetName, std::move(onClickRetry));
    }
    // The same whatever its type is. A failure is logged, too.
    static Promise<Ref<Asset>> LoadByRelativePathPromise(std::type_index type, std::string_view assetName,
                                                         Retry onClickRetry = {});
    static Promise<std::vector<Ref<Asset>>> LoadAllByRelativePathPromise(
        const std::vector<std::string>& assetNames) {
        return ResourcesManager::LoadAllPromise<Asset>(assetNames);
    }

    // All that lies in bundles, with full paths. Both need the manifest.
    static std::vector<std::string> GetAssetBundleAssetPaths();
    static bool ExistsAsset(std::string_view assetName);

    // --- Pictures that are kept, as PNG files in a folder of their own. They stay until they are deleted.

    // Says whether it is written.
    static bool SaveTextureToDisk(const Texture& tex, std::string_view directory, std::string_view name);
    // Null when there is none. One that is no more than 64 pixels wide or high counts as none.
    static Ref<Texture> GetTextureFromDisk(std::string_view directory, std::string_view name);
    static Ref<Texture> GetTextureFromDisk(const std::string& path);

    // A copy that stays as it is.
    static Ref<Texture> CreateTexture2DByRenderTexture(const RenderTexture& rt);

    // --- Lists that scroll: to one of their ends, unless all is seen already. The callback is called anyway

    using Callback = std::function<void()>;
    static void ScrollScrollRectToRight(const ScrollView& scrollRect, float duration,
                                        Callback callback = {}) {
        ScrollToEnd(scrollRect, {1, 0}, duration, std::move(callback));
    }
    static void ScrollScrollRectToLeft(const ScrollView& scrollRect, float duration, Callback callback = {}) {
        ScrollToEnd(scrollRect, {-1, 0}, duration, std::move(callback));
    }
    static void ScrollScrollRectToTop(const ScrollView& scrollRect, float duration, Callback callback = {}) {
        ScrollToEnd(scrollRect, {0, 1}, duration, std::move(callback));
    }
    static void ScrollScrollRectToBottom(const ScrollView& scrollRect, float duration,
                                         Callback callback = {}) {
        ScrollToEnd(scrollRect, {0, -1}, duration, std::move(callback));
    }
    // Where the content lies in the window's own coordinates.
    static Rect GetScrollRectContentBounds(const ScrollView& scrollRect);

    // --- Numbers and chance

    // The digits of a text, whatever stands between them: 12 for "a-12b". 0 when they make no number.
    static int GetNumberIntFromString(std::string_view str);
    // The same with a decimal point.
    static double GetNumberDecimalFromString(std::string_view str);

    // True in so many of so many cases.
    static bool IsRandomProbability(int numerator, int denominator) {
        return Random::Int(0, denominator) < numerator;
    }
    // So many of them, each at most once, in any order.
    template <class T>
    static std::vector<T> GetRandomListFromList(std::vector<T> originalList, int amount) {
        std::vector<T> picked;
        for (; amount > 0 && !originalList.empty(); amount--) {
            const auto one = originalList.begin() + Random::Int(0, static_cast<int>(originalList.size()));
            picked.push_back(std::move(*one));
            originalList.erase(one);
        }
        return picked;
    }

    // --- Places and objects

    // Points on a line through all of these, from the first on, always so far apart.
    static std::vector<Vec3> LerpPath(const std::vector<Vec3>& path, float spacing);
    // A point of the world as the object itself sees it, or else its parent. Without them it stays as it is.
    static Vec3 World2Location(const SceneObject* obj, Vec3 world, bool self);
    // For the object and all below it; what is below a child comes before the next child.
    static void DoActionInChildren(SceneObject& parent, const std::function<void(SceneObject&)>& action);

 private:
    // The direction points right, left, up or down.
    static void ScrollToEnd(const ScrollView& view, Vec2 direction, float duration, Callback callback);
};

}  // namespace game
