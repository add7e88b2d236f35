#include "game/frame/views/ui_group_base.h"

#include "engine/scene/scene_object.h"
#include "game/frame/views/loaders.h"

namespace game::Framework {

bool UIGroup::ownsView() const { return target() && dynamic_cast<const ResourcesLoader*>(loader().get()); }

void UIGroup::Initialize() {
    constexpr Vec3 farAway(-100000, 0, 0);
    if (!ownsView()) return;
    savedPosition_ = target()->worldPosition();
    target()->worldPosition(farAway);
}

void UIGroup::DidLoad() {
    if (ownsView()) target()->worldPosition(savedPosition_);
}

}  // namespace game::Framework
