#include "engine/drawing/sprite.h"

#include <algorithm>
#include <filesystem>
#include <utility>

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
    const DynFile::Part& part = *found;
    const Vec2 corner(part.rect), size(part.rect.z, part.rect.w);
    const Ref<Sprite> sprite = Sprite::Create(texture, {corner, corner + size}, part.pivot);
    sprite->name = part.name;
    sprite->border = part.border;
    sprite->pixelsPerUnit = static_cast<float>(part.pixelsPerUnit);
    sprite->fullSize = Vec2(part.originWidth, part.originHeight);
    sprite->trimOffset = file.offset;
    return sprite;
}
ASSET(Sprite, ReadSprite, ".dyn", ".png", ".jpg", ".jpeg");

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

}  // namespace engine
