// The layers that scene objects can be on. Cameras and the pointer each look at some of them.
#pragma once

#include <cstdint>
#include <span>

#include "engine/scene/field_types.h"

namespace engine {

// The first three have names; the others, up to 31, are free for the game to use by number.
enum class Layer : uint8_t { Default, IgnoreRaycast, UI };

inline constexpr int layerCount = 32;

inline std::span<const EnumName> NamesOf(Layer) {
    static constexpr EnumName names[] = {{"Default", 0}, {"Ignore Raycast", 1}, {"UI", 2}};
    return names;
}

}  // namespace engine
