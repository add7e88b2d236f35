#include "game/spare/data/dynamic_texture_adapters.h"

#include <utility>

#include "engine/base/log.h"
#include "game/spare/data/dynamic_texture_holder.h"

namespace game::PVLibraryTarnDynamicTexture::Adapters {

template <class T>
BaseAdapter<T>::BaseAdapter(DynamicTextureHolder& holder, std::string nameId)
    : mainTextureId(std::move(nameId)), dynamicScript(holder), dataTarget(holder.object().Get<T>()) {}

template class BaseAdapter<Image>;
template class BaseAdapter<RawImage>;
template class BaseAdapter<MeshRenderer>;
template class BaseAdapter<SpriteRenderer>;

Vec2 ImageAdapter::targetPos() const { return dataTarget->rect().position(); }

void ImageAdapter::SetSprite(const Ref<Sprite>& sprite, bool isSetNativeSize) {
    dataTarget->sprite = sprite;
    if (sprite && isSetNativeSize) {
        const auto info = dynamicScript->dynamicTexture->GetSpriteInfo(dynamicScript->spriteName());
        if (!info) return;
        if (info->originWidth == 0 || info->originHeight == 0)
            LogError("{}  SetSprite Failed: size == 0", dataTarget->object().name());
        dataTarget->rect().size(Vec2(info->originWidth, info->originHeight));
    }
    dynamicScript->ApplyOffset();
}

Vec2 RawImageAdapter::targetPos() const { return dataTarget->rect().position(); }

void RawImageAdapter::SetTexture(const Ref<Texture>&, bool isAutoNativeSize) {
    const DynamicTexture* picture = dynamicScript->dynamicTexture.get();
    dataTarget->texture = dynamicScript->mainTexture();
    if (isAutoNativeSize && dataTarget->texture) {
        if (!dynamicScript->useOriginSize) {
            dataTarget->SizeToTexture();
        } else if (picture) {
            UiRect& rect = dataTarget->rect();
            rect.anchorMin(Vec2(0.5f));
            rect.anchorMax(Vec2(0.5f));
            rect.size(picture->currentSize() * picture->texSizeScale * 100.0f / picture->pixelsPerUnit);
        }
    }
    dynamicScript->ApplyOffset();
}

void MeshRendererAdapter::SetTexture(const Ref<Texture>&, bool) {
    const auto index = static_cast<size_t>(dynamicScript->materialIndex);
    if (index >= dataTarget->materials.size() || !dataTarget->materials[index]) return;
    dataTarget->materials[index]->Set(mainTextureId, dynamicScript->mainTexture());
}

Vec2 SpriteRendererAdapter::targetPos() const { return dataTarget->object().localPosition(); }

void SpriteRendererAdapter::SetSprite(const Ref<Sprite>& sprite, bool isSetNativeSize) {
    const Vec2 size = dataTarget->size();
    dataTarget->sprite = sprite;
    // A plain one is as large as its sprite.
    if (dataTarget->mode != SpriteMode::Plain) dataTarget->size(size);
    if (sprite && isSetNativeSize) dataTarget->object().localScale({1, 1});
    dynamicScript->ApplyOffset();
}

}  // namespace game::PVLibraryTarnDynamicTexture::Adapters
