// Shows a dynamic texture, or a sprite of it, on whatever draws its object.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/data/dynamic_texture.h"
#include "game/spare/data/dynamic_texture_adapters.h"

namespace game::PVLibraryTarnDynamicTexture {

// How the object makes up for the edges that were cut off its picture. Complex takes plain children back to
// where they were.
enum class EOffsetMode { Simple, Complex, Manual };
ENUM_NAMES(EOffsetMode, Simple, Complex, Manual)

class DynamicTextureHolder final : public Component {
 public:
    // Where a child without a holder was, before any offset.
    struct NormalChildOffsetInfo {
        Ref<SceneObject> transform;
        Vec3 originalPosition{0, 0, 0};
        bool isOriginalPositionSetOnce = false;

        FIELDS(transform, originalPosition, isOriginalPositionSetOnce)
    };

    // What is shown. Set here, it changes nothing yet: dynamicTextureAsset() and spriteName() do.
    Ref<DynamicTexture> dynamicTexture;
    std::string _spriteName;
    // Which of a mesh's materials shows it; -1 is none.
    int materialIndex = -1;
    // Does the picture bring its size along? For a raw image: that before the edges were cut off?
    bool isAutoNativeSize = false, useOriginSize = false;
    bool isForPreview = false, enableAutoSetByOther = false;
    std::string nameId = "_MainTex";
    EOffsetMode offsetMode = EOffsetMode::Simple;
    bool applyOffset = false;
    // Where the object was before any offset, once that is known.
    Vec3 originalPosition{0, 0, 0};
    bool isOriginalPositionSetOnce = false;
    std::vector<NormalChildOffsetInfo> normalChildOffsetInfos;
    // The last offset, in the object's units.
    Vec2 calculateOffset{0, 0};

    FIELDS(dynamicTexture, _spriteName, materialIndex, isAutoNativeSize, useOriginSize, isForPreview,
           enableAutoSetByOther, nameId, offsetMode, applyOffset, originalPosition, isOriginalPositionSetOnce,
           normalChildOffsetInfos)

    const Ref<DynamicTexture>& dynamicTextureAsset() const { return dynamicTexture; }
    // Another picture forgets the sprite's name.
    void dynamicTextureAsset(Ref<DynamicTexture> asset);
    const std::string& spriteName() const { return _spriteName; }
    // Ignored without a picture.
    void spriteName(std::string name);
    // Both at once; without a name, the sprite that is named like the picture.
    void SetContent(const Ref<DynamicTexture>& asset, std::string name = {});

    Ref<Texture> mainTexture() const { return dynamicTexture ? dynamicTexture->texture : nullptr; }
    // Has the picture several sprites? Then no offset moves the object.
    bool IsUsingAtlas() const { return dynamicTexture && dynamicTexture->SpriteCount() > 1; }

    IAdapter* adapter() const { return adapter_.get(); }
    // Made when there is none yet; null when nothing fits.
    IAdapter* currentAdapter();
    // Looks anew at what draws the object.
    void ResetAdapter();

    // The sprite's place on the texture.
    Rect rect();
    Vec2 pivot() const { return spriteInfo_ ? spriteInfo_->pivot : Vec2(0.5f); }
    // How far the object has to move to show the picture where the uncut one would be, in pixels.
    Vec2 offset();

    // Applies the offset in the holder's own mode, if it is to be applied.
    void ApplyOffset();
    void ApplyOffsetToPositionSimple();
    void RevertToOriginalPositionSimple();
    void UpdateOriginalPositionComplex(bool updateOriginalPosition);
    void ApplyOffsetToPositionComplex();
    void RevertToOriginalPositionComplex();
    void ClearNormalChildOffsetInfosRecursively();
    // The uppermost holder on this object or above it.
    DynamicTextureHolder& FindRootHolderExpensive();

    void OnCreate() override;

 private:
    bool movable() const { return dynamicTexture && !IsUsingAtlas(); }
    // Unless it is known. The picture may come long after the object.
    void RememberPosition();
    // Works out `calculateOffset`.
    Vec3 CalculateOffset();

    std::unique_ptr<IAdapter> adapter_;
    // The sprite that rect() found last.
    std::shared_ptr<SpriteInfo> spriteInfo_;
};

}  // namespace game::PVLibraryTarnDynamicTexture
