/*
 * Gives access to one shared settings asset and picks the adapter that a holder draws through. The
 * asset is loaded at the first call and kept. Its delegate is filled with the default choice, so
 * once Instance() returns an asset, the delegate can be called without a check.
 */
#include "game/spare/data/dynamic_texture_setting.h"

#include "engine/base/log.h"
#include "engine/scene/settings.h"
#include "game/spare/data/dynamic_texture_holder.h"

namespace game::PVLibraryTarnDynamicTexture {

SETTINGS(DynamicTextureSettingAsset);

Ref<DynamicTextureSettingAsset> DynamicTextureSettingAsset::Instance() {
    static Ref<DynamicTextureSettingAsset> instance;
    // A failed load leaves the pointer null, so the next call tries again.
    if (!instance) instance = Resources::Load<DynamicTextureSettingAsset>("DynamicTextureSetting");
    if (!instance) {
        LogError("No DynamicTextureSetting in Resources");
    } else if (!instance->CreateAdapterDelegate) {
        // The delegate is not among the saved fields; one that was set earlier is kept.
        instance->CreateAdapterDelegate = CreateAdapterDefault;
    }
    return instance;
}

std::unique_ptr<IAdapter> DynamicTextureSettingAsset::CreateAdapterDefault(DynamicTextureHolder& holder) {
    using namespace Adapters;
    const SceneObject& object = holder.object();
    if (object.Get<Image>()) return std::make_unique<ImageAdapter>(holder, holder.nameId);
    if (object.Get<RawImage>()) return std::make_unique<RawImageAdapter>(holder, holder.nameId);
    if (object.Get<MeshRenderer>()) return std::make_unique<MeshRendererAdapter>(holder, holder.nameId);
    if (object.Get<SpriteRenderer>()) return std::make_unique<SpriteRendererAdapter>(holder, holder.nameId);
    return nullptr;
}

}  // namespace game::PVLibraryTarnDynamicTexture
