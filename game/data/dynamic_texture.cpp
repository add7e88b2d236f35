/*
 * Loads .dyn pictures and looks after the list of sprites on them. The reader builds each sprite
 * of the file at once, while an entry from Add has none until CreateSprite is called.
 * GetSpriteInfo searches the list by name from the front, and Contains and Remove rest on it, so
 * of two entries with one name the first is meant.
 */
#include "game/data/dynamic_texture.h"

#include <algorithm>
#include <filesystem>
#include <sstream>
#include <utility>

#include "engine/base/utf8.h"
#include "engine/drawing/dyn_file.h"

namespace game::PVLibraryTarnDynamicTexture {

namespace {

Ref<Asset> ReadDynamicTexture(std::string_view bytes, const std::string& path) {
    const DynFile file = DynFile::Read(bytes);
    const Ref<DynamicTexture> picture = new DynamicTexture;
    // The texture is loaded by the picture's own path; without it there is no picture at all.
    picture->texture = Resources::Load<Texture>(path);
    if (!picture->texture) return nullptr;
    picture->name = std::filesystem::path(path).stem().string();
    picture->currentSize(Vec2(file.width, file.height));
    picture->originSize(Vec2(file.originWidth, file.originHeight));
    picture->texSizeScale = file.texSizeScale;
    picture->offset = file.offset;
    picture->pixelsPerUnit = file.pixelsPerUnit;
    for (size_t i = 0; i < file.spriteInfos.size(); i++) {
        const DynFile::Part& part = file.spriteInfos[i];
        // The file gives a corner and a size, but Rect takes two corners: (10, 20, 30, 40) reaches
        // from (10, 20) to (40, 60).
        const Vec2 corner(part.rect), size(part.rect.z, part.rect.w);
        const Ref<Sprite> sprite = Sprite::Create(picture->texture, file, i);
        SpriteInfo info{part.name,
                        {corner, corner + size},
                        part.border,
                        part.pivot,
                        static_cast<int>(sprite->pixelsPerUnit),
                        part.originWidth,
                        part.originHeight,
                        part.scaleRatio};
        // With this set, CreateSprite hands out the file's sprite instead of building one.
        info.sprite = sprite;
        picture->spriteInfos.push_back(std::make_shared<SpriteInfo>(std::move(info)));
    }
    return picture;
}
ASSET(DynamicTexture, ReadDynamicTexture, ".dyn");

}  // namespace

Ref<Sprite> SpriteInfo::CreateSprite(const Ref<Texture>& source, bool forceReload) {
    if (!source) return nullptr;
    // A sprite that has its texture is kept whatever the source is; only forceReload or isDirty
    // replaces it.
    if (sprite && sprite->texture && !forceReload && !isDirty) return sprite;
    isDirty = false;
    // Zero counts as not set and becomes the usual 100.
    if (pixelsPerUnit == 0) pixelsPerUnit = 100;

    // The former sprite is held on to, as its trim data is needed below.
    const Ref<Sprite> before = std::exchange(sprite, Sprite::Create(source, rect, pivot, pixelsPerUnit));
    sprite->name = name.empty() ? source->path : name;
    sprite->border = border;
    // A picture without its clear edges still stands where it stood with them.
    if (before && before->rect == sprite->rect) {
        // SpriteInfo doesn't hold these two, so a rebuilt sprite can only get them from the former
        // one. For another rect they would not fit.
        sprite->fullSize = before->fullSize;
        sprite->trimOffset = before->trimOffset;
    }
    return sprite;
}

std::shared_ptr<SpriteInfo> DynamicTexture::GetSpriteInfo(std::string_view itsName) const {
    const auto found = std::ranges::find(spriteInfos, itsName,
                                         [](const auto& info) { return std::string_view(info->name); });
    return found == spriteInfos.end() ? nullptr : *found;
}

std::shared_ptr<SpriteInfo> DynamicTexture::RectAt(int index) const {
    // Past the end, at() throws. So it does for -1, which becomes a huge number; only an empty
    // list gives null.
    return spriteInfos.empty() ? nullptr : spriteInfos.at(static_cast<size_t>(index));
}

std::vector<std::shared_ptr<SpriteInfo>> DynamicTexture::GetListOfSprites(std::string_view match) const {
    if (match.empty()) return spriteInfos;
    std::vector<std::shared_ptr<SpriteInfo>> found;
    for (const auto& info : spriteInfos) {
        const std::string all = Lower(info->name);
        std::istringstream words(Lower(match));
        // An entry without a name is found only by an empty text. The order of the words doesn't
        // matter: "red kite" finds "Kite_Red_02".
        bool fits = !all.empty();
        for (std::string word; words >> word;) fits = fits && all.find(word) != all.npos;
        if (fits) found.push_back(info);
    }
    return found;
}

void DynamicTexture::Add(std::string itsName, Rect rect, Ref<Texture> source) {
    auto info = std::make_shared<SpriteInfo>(SpriteInfo{.name = std::move(itsName), .rect = rect});
    // The source must not be null. Its size is read before it is moved away below, and is that of
    // the whole texture, not of the rect.
    info->originWidth = source->width();
    info->originHeight = source->height();
    info->texture = std::move(source);
    spriteInfos.push_back(std::move(info));
}

void DynamicTexture::Remove(std::string_view itsName) {
    if (const auto info = GetSpriteInfo(itsName)) spriteInfos.erase(std::ranges::find(spriteInfos, info));
}

void DynamicTexture::Remove(const std::vector<std::shared_ptr<SpriteInfo>>& infos) {
    // A copy: the list may be the picture's own.
    for (const auto& info : std::vector(infos)) Remove(info->name);
}

Vec2 DynamicTexture::GetCenterOffset(bool isTexOffset) const {
    if (!isTexOffset || spriteInfos.empty()) return offset;
    // Half of what the first sprite leaves free, scaled, goes right and down. With a size of
    // 100x80, a rect of 60x40 and a scale of 1, rest is (20, 20), and an offset of (5, 5) becomes
    // (25, -15).
    const Vec2 rest = (currentSize() - spriteInfos.front()->rect.size()) * texSizeScale * 0.5f;
    return {offset.x + rest.x, offset.y - rest.y};
}

}  // namespace game::PVLibraryTarnDynamicTexture
