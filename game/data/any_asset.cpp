// Who asks for an asset of no certain type gets what its file's ending stands for.
#include "engine/base/utf8.h"
#include "engine/drawing/mesh.h"
#include "engine/motion/curve.h"
#include "engine/scene/template.h"
#include "engine/skeleton/skeleton_data.h"
#include "engine/storage/data_file.h"
#include "game/data/dynamic_texture.h"

namespace game::PVLibraryTarnDynamicTexture {

static Ref<Asset> ReadAsset(std::string_view /*bytes*/, const std::string& path) {
    const std::string file = Lower(path);
    if (file.ends_with(".dyn")) return Resources::Load<DynamicTexture>(path);
    if (file.ends_with(".prefab")) return Resources::Load<Template>(path);
    if (file.ends_with(".material")) return Resources::Load<Material>(path);
    if (file.ends_with(".skeleton")) return Resources::Load<SkeletonData>(path);
    if (file.ends_with(".mesh")) return Resources::Load<Mesh>(path);
    if (file.ends_with(".curve")) return Resources::Load<Curve>(path);
    if (file.ends_with(".png") || file.ends_with(".jpg")) return Resources::Load<Texture>(path);
    return Resources::Load<DataFile>(path);
}

ASSET(Asset, ReadAsset, ".dyn", ".prefab", ".material", ".skeleton", ".mesh", ".curve", ".png", ".jpg",
      ".json", ".txt", ".bytes");

}  // namespace game::PVLibraryTarnDynamicTexture
