#include "engine/drawing/sprite.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include <glm/common.hpp>

#include "engine/base/fail.h"
#include "engine/drawing/dyn_file.h"

namespace engine {

namespace {

Ref<Asset> ReadSprite(std::string_view bytes, const std::string& path) {
    const Ref<Texture> texture = Resources::Load<Texture>(path);
    if (!texture) return nullptr;
    if (!path.ends_with(".dyn")) return Sprite::Create(texture);

    const DynFile file = DynFile::Read(bytes);
    if (file.spriteInfos.empty()) Fail("it has no sprite");
    // The one that is named like the file, or the first.
    const std::string name = std::filesystem::path(path).stem().string();
    auto found = std::ranges::find(file.spriteInfos, name, &DynFile::Part::name);
    if (found == file.spriteInfos.end()) found = file.spriteInfos.begin();
    return Sprite::Create(texture, file, static_cast<size_t>(found - file.spriteInfos.begin()));
}
ASSET(Sprite, ReadSprite, ".dyn", ".png", ".jpg", ".jpeg");

}  // namespace

Sprite::Sprite(Ref<Texture> itsTexture, Rect itsRect)
    : texture(std::move(itsTexture)), rect(itsRect), fullSize(rect.size()) {}

Ref<Sprite> Sprite::Create(Ref<Texture> texture) {
    const Rect all{{0, 0}, texture->size()};
    return Create(std::move(texture), all);
}

Ref<Sprite> Sprite::Create(Ref<Texture> texture, Rect rect, Vec2 pivot, int pixelsPerUnit) {
    const Vec2 all = texture->size(), size = rect.size().x == 0 || rect.size().y == 0 ? all : rect.size();
    const Vec2 corner = glm::clamp(rect.min, Vec2(0), all);
    const Rect part{corner, glm::clamp(rect.min + size, corner, all)};
    Ref<Sprite> sprite = new Sprite(std::move(texture), part);
    sprite->pivot = pivot;
    if (pixelsPerUnit != 0) sprite->pixelsPerUnit = static_cast<float>(pixelsPerUnit);
    return sprite;
}

Ref<Sprite> Sprite::Create(Ref<Texture> texture, const DynFile& file, size_t part) {
    const DynFile::Part& info = file.spriteInfos[part];
    const Vec2 corner(info.rect), size(info.rect.z, info.rect.w);
    Ref<Sprite> sprite = Create(std::move(texture), {corner, corner + size}, info.pivot, info.pixelsPerUnit);
    sprite->name = info.name;
    sprite->border = info.border;
    if (info.originWidth > 0 && info.originHeight > 0) {
        sprite->fullSize = Vec2(info.originWidth, info.originHeight);
        sprite->trimOffset = file.offset;
    }
    return sprite;
}

}  // namespace engine
