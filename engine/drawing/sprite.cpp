#include "engine/drawing/sprite.h"

#include <utility>

namespace engine {

namespace {

Ref<Asset> ReadSprite(std::string_view, const std::string& path) {
    const Ref<Texture> texture = Resources::Load<Texture>(path);
    return texture ? Sprite::Create(texture) : nullptr;
}
ASSET(Sprite, ReadSprite, ".png", ".jpg", ".jpeg");

}  // namespace

Sprite::Sprite(Ref<Texture> itsTexture, Rect itsRect)
    : texture(std::move(itsTexture)), rect(itsRect), fullSize(rect.size()) {}

Ref<Sprite> Sprite::Create(Ref<Texture> texture) {
    const Rect all{{0, 0}, texture->size()};
    return Create(std::move(texture), all);
}

Ref<Sprite> Sprite::Create(Ref<Texture> texture, Rect rect, Vec2 pivot) {
    Ref<Sprite> sprite = new Sprite(std::move(texture), rect);
    sprite->pivot = pivot;
    return sprite;
}

Rect Sprite::place() const {
    const Vec2 middle = fullSize * (0.5f - pivot) + trimOffset, half = rect.size() * 0.5f;
    return {(middle - half) / pixelsPerUnit, (middle + half) / pixelsPerUnit};
}

}  // namespace engine
