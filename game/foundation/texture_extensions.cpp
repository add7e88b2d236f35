#include "game/foundation/texture_extensions.h"

#include <algorithm>
#include <limits>

#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"

namespace game::PAVEN::Extensions {

Ref<Texture> Scale(const Ref<Texture>& texture, float scale, const Ref<Material>& material) {
    if (scale > 1) LogError("Error scale");
    if (scale >= 1 || !texture) return texture;
    const Vec2 size = texture->size() * scale;
    return Resize(texture, static_cast<int>(size.x), static_cast<int>(size.y), material);
}

Ref<Texture> Resize(const Ref<Texture>& src, int targetX, int targetY, const Ref<Material>& mat) {
    if (!src) return nullptr;
    const Ref<RenderTexture> target = RenderTexture::Create(targetX, targetY);
    target->Copy(*src, mat.get());
    Ref<Texture> resized = Texture::Create(target->Read());
    target->Release();
    return resized;
}

Ref<Texture> CreateTextureFromAtlas(const Texture& atlas, const Rect& rect, int fullWidth, int fullHeight) {
    const Vec2 full(std::max(0, fullWidth), std::max(0, fullHeight));
    const auto size = glm::clamp(rect.size(), Vec2(0), full);
    const auto corner = glm::clamp(rect.min, Vec2(0), full);
    Picture part(static_cast<int>(size.x), static_cast<int>(size.y));
    if (part.pixels.empty()) return nullptr;

    const Picture all = atlas.Read();
    const int lastX = std::min(fullWidth, all.width) - 1, lastY = std::min(fullHeight, all.height) - 1;
    for (int y = 0; y < part.height; y++) {
        for (int x = 0; x < part.width; x++) {
            part.At(x, y) = all.At(std::min(static_cast<int>(corner.x) + x, lastX),
                                   std::min(static_cast<int>(corner.y) + y, lastY));
        }
    }
    return Texture::Create(std::move(part));
}

static std::array<int, 4> ClearMargins(const Picture& picture) {
    constexpr int none = std::numeric_limits<int>::max();
    int minX = none, minY = none, maxX = 0, maxY = 0;
    for (int y = 0; y < picture.height; y++) {
        for (int x = 0; x < picture.width; x++) {
            if (picture.At(x, y).a == 0) continue;
            minX = std::min(minX, x), maxX = std::max(maxX, x);
            minY = std::min(minY, y), maxY = y;
        }
    }
    return {picture.height - 1 - maxY, minY, minX, picture.width - 1 - maxX};
}

std::array<int, 4> GetTrimMaxValue(const Texture& texture) { return ClearMargins(texture.Read()); }

Ref<Texture> TrimCustom(const Texture& src, int up, int down, int left, int right) {
    const std::array clear = GetTrimMaxValue(src);
    const auto margin = [](int wanted, int clearOnes) { return wanted < 0 ? clearOnes : wanted; };
    const Rect rest{Vec2(margin(left, clear[2]), margin(down, clear[1])),
                    src.size() - Vec2(margin(right, clear[3]), margin(up, clear[0]))};
    const bool isEmpty = rest.size().x <= 0 || rest.size().y <= 0;
    return Texture::Create(isEmpty ? src.Read() : src.Read(rest));
}

std::string SafeEncodePNG(const Texture& texture) { return texture.Read().EncodePng(); }

Rect BestFit(const Texture& tex, float width, float height, float scale, bool isRotate) {
    const Vec2 size = tex.size();
    const float aspect = isRotate ? size.y / size.x : size.x / size.y;
    const bool byHeight = width <= 0 || (height > 0 && width / height >= aspect);
    const Vec2 fitted =
        byHeight ? Vec2(height * aspect, height) * scale : Vec2(width, width / aspect) * scale;
    const Vec2 corner = (Vec2(width, height) - fitted) * 0.5f;
    return {corner, corner + fitted};
}

std::vector<Ref<Texture>> ToTextureArray(const std::vector<Ref<Asset>>& assets) {
    std::vector<Ref<Texture>> textures;
    for (const Ref<Asset>& asset : assets) textures.push_back(dynamic_cast<Texture*>(asset.get()));
    return textures;
}

}  // namespace game::PAVEN::Extensions
