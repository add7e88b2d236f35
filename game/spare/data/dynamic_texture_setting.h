// Which adapter a dynamic texture's holder gets.
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/fields.h"
#include "engine/storage/resources.h"

namespace game::PVLibraryTarnDynamicTexture {

using namespace engine;

class DynamicTextureHolder;
class IAdapter;

class DynamicTextureSettingAsset final : public Asset {
 public:
    std::function<std::unique_ptr<IAdapter>(DynamicTextureHolder&)> CreateAdapterDelegate;
    // What editing tools show.
    bool showSingleSpriteOptionsInHolder = true, showTextureThumbnailInHolder = true,
         showSpriteDetailInHolder = true;

    FIELDS(showSingleSpriteOptionsInHolder, showTextureThumbnailInHolder, showSpriteDetailInHolder)

    // Null, with a log line, when the package has none.
    static Ref<DynamicTextureSettingAsset> Instance();

    // For the first of these that the object has: an image, a raw image, a mesh, a sprite. Null without one.
    static std::unique_ptr<IAdapter> CreateAdapterDefault(DynamicTextureHolder& holder);
};

}  // namespace game::PVLibraryTarnDynamicTexture
