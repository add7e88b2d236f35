/*
 * On the first frame, copies the material of the skeleton's data and puts this one copy into every
 * slot, in place of what the slot had. Without data or a material it logs an error and leaves the
 * slots alone.
 */
#include "game/spare/frame/helpers/instantiate_primary_material.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(InstantiatePrimaryMaterial, "InstantiatePrimaryMaterial");

void InstantiatePrimaryMaterial::OnFirstFrame() {
    const Ref<SkeletonData> data = skeletonRenderer->data();
    const Ref<Material> source = data ? data->material : nullptr;
    if (!source) return LogError("{} 选择开启实例化新的原始材质，但没有获取到原始材质", object().name());

    const Ref<Material> own = source->Copy();
    own->path = fmt::format("{}[{}-Instance from primary]", source->path, source->id());
    for (Skeleton::Slot& slot : skeletonRenderer->skeleton().slots()) slot.material = own;
}

}  // namespace game
