#include "engine/drawing/renderer.h"

#include <algorithm>

#include "engine/drawing/sorting_layers.h"

namespace engine {

const std::string& Renderer::sortingLayer() const { return SortingLayers::NameOf(layer_); }

void Renderer::sortingLayer(const std::string& name) {
    layer_ = static_cast<int8_t>(SortingLayers::Find(name));
}

void Renderer::order(int order) { order_ = static_cast<int16_t>(std::clamp(order, -32768, 32767)); }

}  // namespace engine
