// A picture of the game (.dyn): a texture, the sprites on it, and how it was prepared.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/sprite.h"

namespace game::PVLibraryTarnDynamicTexture {

using namespace engine;

// One named sprite.
struct SpriteInfo {
    std::string name;
    // On the texture, in its pixels. Without a width or height it reaches to the texture's edges.
    Rect rect;
    // What keeps its size when it is stretched: left, bottom, right, top.
    Vec4 border{0, 0, 0, 0};
    Vec2 pivot{0.5f, 0.5f};
    int pixelsPerUnit = 100;
    // The size of its source picture.
    int originWidth = 0, originHeight = 0;
    float scaleRatio = 1;
    // Built when the picture is loaded.
    Ref<Sprite> sprite;
    std::string m_SpriteID;
    int alignment = 0;

    // Does the next CreateSprite build it anew?
    bool isDirty = false;
    // Where it is from, when it was added at run time.
    Ref<Texture> texture;

    // The sprite on that texture, built when it has to be. Null without a texture.
    Ref<Sprite> CreateSprite(const Ref<Texture>& source, bool forceReload = false);
};

class DynamicTexture final : public Asset {
 public:
    // "Kite" for Contents/Kite.dyn.
    std::string name;
    // In texture pixels: now, and before the clear edges were cut off.
    float width = 0, height = 0, originWidth = 0, originHeight = 0;
    // How large a texture pixel is when it is shown.
    float texSizeScale = 1;
    // From the middle of the uncut picture to the middle of what is left, as it is shown. Sprites out of a
    // file place themselves so; what shows the texture has to be moved.
    Vec2 offset{0, 0};
    // Shared, as others remember them while the list changes.
    std::vector<std::shared_ptr<SpriteInfo>> spriteInfos;
    Ref<Texture> texture;
    float pixelsPerUnit = 100;

    Vec2 currentSize() const { return {width, height}; }
    void currentSize(Vec2 size) { width = size.x, height = size.y; }
    Vec2 originSize() const { return {originWidth, originHeight}; }
    void originSize(Vec2 size) { originWidth = size.x, originHeight = size.y; }
    // Was anything cut off?
    bool IsTrimValid() const { return offset != Vec2(0); }
    int SpriteCount() const { return static_cast<int>(spriteInfos.size()); }

    // The first of that name, or null.
    std::shared_ptr<SpriteInfo> GetSpriteInfo(std::string_view itsName) const;
    bool Contains(std::string_view itsName) const { return GetSpriteInfo(itsName) != nullptr; }
    std::shared_ptr<SpriteInfo> RectAt(int index) const;
    // Those whose names have every word of the text in them, whatever the letter case; all without a text.
    std::vector<std::shared_ptr<SpriteInfo>> GetListOfSprites(std::string_view match) const;

    // Its sprite is built when it is first asked for.
    void Add(std::string itsName, Rect rect, Ref<Texture> source);
    void Remove(std::string_view itsName);
    void Remove(const SpriteInfo& info) { Remove(info.name); }
    void Remove(const std::vector<std::shared_ptr<SpriteInfo>>& infos);

    // The offset of what shows a sprite, or the whole texture.
    Vec2 GetCenterOffset(bool isTexOffset) const;
};

}  // namespace game::PVLibraryTarnDynamicTexture
