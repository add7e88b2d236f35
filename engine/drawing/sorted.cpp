#include "engine/drawing/sorted.h"

#include <algorithm>
#include <bit>

#include "engine/drawing/sorting_layers.h"
#include "engine/scene/scene_object.h"

namespace engine {

const std::string& Sorted::sortingLayer() const { return SortingLayers::NameOf(layer_); }

void Sorted::sortingLayer(const std::string& name) {
    layer_ = static_cast<int8_t>(SortingLayers::Find(name));
}

void Sorted::order(int order) { order_ = static_cast<int16_t>(std::clamp(order, -32768, 32767)); }

uint64_t Sorted::sortingKey() const {
    // The bits of a positive float grow with it, those of a negative one shrink. Adding 0 makes -0 the same.
    const auto bits = std::bit_cast<uint32_t>(object().worldPosition().z + 0.0f);
    const uint32_t farness = bits >> 31 ? ~bits : bits | 1u << 31;
    const uint64_t layer = layer_ + 128, order = order_ + 32768;
    return layer << 48 | order << 32 | ~farness;
}

}  // namespace engine
