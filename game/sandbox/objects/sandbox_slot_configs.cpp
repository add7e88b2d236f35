#include "game/sandbox/objects/sandbox_slot_configs.h"

#include <algorithm>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

namespace {

bool Holds(const std::vector<std::string>& list, const SandboxObject& obj) {
    return std::ranges::find(list, obj.variety) != list.end();
}

}  // namespace

using Configs = SandboxSlotConfigs;

bool Configs::BehaviourConfigList::IsMatched(const SandboxSlot&, const SandboxObject& obj) const {
    return (whiteList.empty() || Holds(whiteList, obj)) && !Holds(blackList, obj);
}

bool Configs::BehaviourConfigList::IsExtra(const SandboxSlot&, const SandboxObject& obj) const {
    return Holds(extraList, obj);
}

bool Configs::BehaviourConfigPlace::IsMatched(const SandboxSlot& slot, const SandboxObject& obj) const {
    Vec2 size = obj.lyingSize();
    if (isStandStickUp && obj.configs.property.isStick) std::swap(size.x, size.y);
    if (isLimitWidth) {
        const Collider* room = slot.placeCollider ? slot.placeCollider.get() : slot.eventCollider();
        if (room && size.x > room->bounds().size().x) return false;
    }
    return maxHeight <= 0 || size.y <= maxHeight;
}

}  // namespace game::Sandbox
