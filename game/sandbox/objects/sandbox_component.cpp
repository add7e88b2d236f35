#include "game/sandbox/objects/sandbox_component.h"

#include <charconv>
#include <cmath>

namespace game::Sandbox {

void SandboxComponent::OnCreate() {
    sortingGroup_ = object().GetOrAdd<SortingGroup>();
    order(OrderAtHeight(object().localPosition().z));
    initialLocalEulerAngles_ = object().localRotation();
    initialLocalScale_ = object().localScale();
    initialLocalPosition_ = Vec2(object().localPosition());
}

Vec2 SandboxComponent::localPosition() const { return InFullSteps(object().localPosition()); }

void SandboxComponent::order(int order) {
    sortingGroup_->order(order);
    object().localPosition(Vec3(Vec2(object().localPosition()), static_cast<float>(order) / -1000));
}

Vec2 SandboxComponent::TransformPoint(Vec2 local) const {
    const SceneObject* parent = object().parent();
    return parent ? parent->ToWorld(local) : local;
}

Vec2 SandboxComponent::InverseTransformPoint(Vec2 world) const {
    const SceneObject* parent = object().parent();
    return parent ? parent->ToLocal(world) : world;
}

bool SandboxComponent::Interactive() const {
    return interactiveLockers.empty() ||
           (interactiveLockers.size() == 1 && *interactiveLockers.begin() == nullptr);
}

int CutDecimal(float value, int places) {
    // "-1.234000e+00": the digits as one number, and how far they are to be shifted.
    char text[32];
    const auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific, 6).ptr;
    int64_t digits = 0;
    const char* at = text;
    for (; at != end && *at != 'e'; at++)
        if (*at >= '0' && *at <= '9') digits = digits * 10 + (*at - '0');
    if (at == end) return 0;  // no number at all
    int exponent = 0;
    std::from_chars(at[1] == '+' ? at + 2 : at + 1, end, exponent);
    int shift = exponent - 6 + places;
    for (; shift > 0 && digits < INT32_MAX; shift--) digits *= 10;
    for (; shift < 0 && digits > 0; shift++) digits /= 10;
    digits = std::min<int64_t>(digits, INT32_MAX);
    return static_cast<int>(value < 0 ? -digits : digits);
}

Vec2 InFullSteps(Vec2 place) { return {place.x, std::floor(place.y * 1000 + 0.5f) / 1000}; }

}  // namespace game::Sandbox
