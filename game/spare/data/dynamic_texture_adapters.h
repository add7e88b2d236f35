// How a dynamic texture gets onto whatever draws an object.
#pragma once

#include <string>

#include "engine/drawing/mesh_renderer.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/raw_image.h"

namespace game::PVLibraryTarnDynamicTexture {

using namespace engine;

class DynamicTextureHolder;

class IAdapter {
 public:
    virtual ~IAdapter() = default;

    virtual Vec2 targetPos() const = 0;
    virtual void SetSprite(const Ref<Sprite>& sprite, bool isSetNativeSize) = 0;
    virtual void SetTexture(const Ref<Texture>& texture, bool isSetNativeSize) = 0;
};

namespace Adapters {

// Does nothing with a component of the holder's object.
template <class T>
class BaseAdapter : public IAdapter {
 public:
    BaseAdapter(DynamicTextureHolder& holder, std::string nameId);

    Vec2 targetPos() const override { return {0, 0}; }
    void SetSprite(const Ref<Sprite>&, bool) override {}
    void SetTexture(const Ref<Texture>&, bool) override {}

 protected:
    // The material's property for the texture.
    std::string mainTextureId;
    Ref<DynamicTextureHolder> dynamicScript;
    // What draws the holder's object.
    Ref<T> dataTarget;
};

class ImageAdapter final : public BaseAdapter<Image> {
 public:
    using BaseAdapter::BaseAdapter;
    Vec2 targetPos() const override;
    void SetSprite(const Ref<Sprite>& sprite, bool isSetNativeSize) override;
};

class RawImageAdapter final : public BaseAdapter<RawImage> {
 public:
    using BaseAdapter::BaseAdapter;
    Vec2 targetPos() const override;
    void SetTexture(const Ref<Texture>& texture, bool isAutoNativeSize) override;
};

// Changes the material for all that use it.
class MeshRendererAdapter final : public BaseAdapter<MeshRenderer> {
 public:
    using BaseAdapter::BaseAdapter;
    void SetTexture(const Ref<Texture>& texture, bool isSetNativeSize) override;
};

class SpriteRendererAdapter final : public BaseAdapter<SpriteRenderer> {
 public:
    using BaseAdapter::BaseAdapter;
    Vec2 targetPos() const override;
    void SetSprite(const Ref<Sprite>& sprite, bool isSetNativeSize) override;
};

// For objects whose picture is set by others.
class SetTextureAdapter final : public BaseAdapter<Image> {
    using BaseAdapter::BaseAdapter;
};
class SkinnedMeshRendererAdapter final : public BaseAdapter<MeshRenderer> {
    using BaseAdapter::BaseAdapter;
};

}  // namespace Adapters

}  // namespace game::PVLibraryTarnDynamicTexture
