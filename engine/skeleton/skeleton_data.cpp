#include "engine/skeleton/skeleton_data.h"

#include <algorithm>
#include <cmath>

#include <glm/trigonometric.hpp>

namespace engine {

Affine BonePose::placement() const {
    const float angle = glm::radians(rotation), cosine = std::cos(angle), sine = std::sin(angle);
    return {Vec2(cosine, sine) * scale.x, Vec2(-sine, cosine) * scale.y, position};
}

template <class T>
static int Find(const std::vector<T>& all, std::string_view name) {
    const auto found = std::ranges::find(all, name, &T::name);
    return found == all.end() ? SkeletonData::none : static_cast<int>(found - all.begin());
}

int SkeletonData::FindBone(std::string_view name) const { return Find(bones, name); }
int SkeletonData::FindSlot(std::string_view name) const { return Find(slots, name); }
int SkeletonData::FindAnimation(std::string_view name) const { return Find(animations, name); }

std::shared_ptr<const Skin> SkeletonData::FindSkin(std::string_view name) const {
    const auto found = std::ranges::find_if(skins, [&](const auto& skin) { return skin->name == name; });
    return found == skins.end() ? nullptr : *found;
}

}  // namespace engine
