#include "game/frame/helpers/utilities.h"

#include <cmath>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/drawing/render_texture.h"
#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/lru_manager.h"

namespace game {

using PAVEN::WritableFiles;
using PVLibraryTarnAssetBundle::AssetBundleManager;

// --- Assets

std::vector<std::string> Utilities::GetAssetBundleAssetPaths() {
    std::vector<std::string> paths;
    for (const auto& info : AssetBundleManager::Instance()->ResourcesManifest()->assetBundleInfos)
        paths.insert(paths.end(), info->assets.begin(), info->assets.end());
    LogError("AssetCount:{}", paths.size());
    return paths;
}

bool Utilities::ExistsAsset(std::string_view assetName) {
    static const std::vector<std::string> assetPaths = GetAssetBundleAssetPaths();
    const std::string path = fmt::format(
        "{}/{}", AssetBundleManager::Instance()->ResourcesManifest()->assetBundleLocateBasePath, assetName);
    Log("ExistsAsset:{}", path);
    return std::ranges::find(assetPaths, Lower(path)) != assetPaths.end();
}

Promise<Ref<Asset>> Utilities::LoadByRelativePathPromise(std::type_index /*type*/, std::string_view assetName,
                                                         Retry onClickRetry) {
    return LoadByRelativePathPromise<Asset>(assetName, std::move(onClickRetry))
        .Then({}, [](const std::string& why) { LogError("LoadByRelativePathPromise LoadFaild:{}", why); });
}

// --- Pictures that are kept

static std::string PictureFile(std::string_view directory, std::string_view name) {
    return fmt::format("{}{}.png", WritableFiles::GetWritableFolderPath(directory), name);
}

bool Utilities::SaveTextureToDisk(const Texture& tex, std::string_view directory, std::string_view name) {
    const std::string path = PictureFile(directory, name);
    Log("SaveTextureToDisk: {}", path);
    return LRUManager::Instance().WriteFile(path, tex.Read().EncodePng());
}

Ref<Texture> Utilities::GetTextureFromDisk(std::string_view directory, std::string_view name) {
    return GetTextureFromDisk(PictureFile(directory, name));
}

Ref<Texture> Utilities::GetTextureFromDisk(const std::string& path) {
    constexpr int tooSmall = 64;
    // Not whether it is remembered: a picture outlives what is known about it.
    if (!WritableFiles::IsPathExist(path)) {
        Log("GetTextureFromDisk: {}", path);
        return nullptr;
    }
    Log("GetTextureFromDisk_Try: {}", path);
    try {
        Picture picture = Picture::Decode(LRUManager::Instance().ReadFile(path, false).value_or(""));
        if (picture.width <= tooSmall || picture.height <= tooSmall) return nullptr;
        return Texture::Create(std::move(picture));
    } catch (const std::exception& error) {
        LogError("GetTextureFromDisk_Failed:{}", error.what());
        return nullptr;
    }
}

Ref<Texture> Utilities::CreateTexture2DByRenderTexture(const RenderTexture& rt) {
    return Texture::Create(rt.Read());
}

// --- Lists that scroll

Rect Utilities::GetScrollRectContentBounds(const ScrollView& scrollRect) {
    Corners corners = scrollRect.content->corners();
    for (Vec2& corner : corners) corner = scrollRect.viewport().object().ToLocal(corner);
    return BoundsOf(corners);
}

void Utilities::ScrollToEnd(const ScrollView& view, Vec2 direction, float duration, Callback callback) {
    const Rect window = view.viewport().rect(), bounds = GetScrollRectContentBounds(view);
    const Vec2 axis = glm::abs(direction);
    const bool towardsMax = direction.x + direction.y > 0;
    const Vec2 way = (towardsMax ? window.max - bounds.max : window.min - bounds.min) * axis;
    const bool canMove = glm::dot(bounds.size() - window.size(), axis) > 0;
    const Ref<UiRect> content = view.content;
    Animate([content] { return content->position(); },
            [content, canMove](Vec2 position) {
                if (canMove) content->position(position);
            },
            content->position() + way, duration)
        .Owner(content)
        .OnComplete(std::move(callback));
}

// --- Numbers

template <class Number>
static Number NumberIn(std::string_view text) {
    std::string digits;
    for (const char letter : text)
        if ((letter >= '0' && letter <= '9') || letter == '.') digits += letter;
    return ReadNumber<Number>(digits).value_or(0);
}

int Utilities::GetNumberIntFromString(std::string_view str) { return NumberIn<int>(str); }

double Utilities::GetNumberDecimalFromString(std::string_view str) { return NumberIn<double>(str); }

// --- Places and objects

std::vector<Vec3> Utilities::LerpPath(const std::vector<Vec3>& path, float spacing) {
    std::vector<Vec3> points;
    // From the start of a stretch to the next point.
    float offset = 0;
    for (size_t i = 1; i < path.size(); i++) {
        const float length = glm::distance(path[i - 1], path[i]);
        if (length == 0) continue;
        const float rest = length - offset;
        if (rest < 0) {
            offset -= length;
            continue;
        }
        const int steps = static_cast<int>(rest / spacing);
        for (int step = 0; step <= steps; step++) {
            const float part = std::min((offset + static_cast<float>(step) * spacing) / length, 1.0f);
            points.push_back(glm::mix(path[i - 1], path[i], part));
        }
        offset = spacing - std::fmod(rest, spacing);
    }
    return points;
}

Vec3 Utilities::World2Location(const SceneObject* obj, Vec3 world, bool self) {
    const SceneObject* space = obj && !self ? obj->parent() : obj;
    return space ? Vec3(space->ToLocal(world), world.z - space->worldPosition().z) : world;
}

void Utilities::DoActionInChildren(SceneObject& parent, const std::function<void(SceneObject&)>& action) {
    action(parent);
    for (SceneObject* child : parent.children()) DoActionInChildren(*child, action);
}

}  // namespace game
