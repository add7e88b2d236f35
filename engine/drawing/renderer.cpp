#include "engine/drawing/renderer.h"

#include <utility>

#include "engine/drawing/painter.h"

namespace engine {

Material& Renderer::material(int part) {
    if (materials.size() <= static_cast<size_t>(part)) materials.resize(part + 1);
    Ref<Material>& current = materials[part];
    if (!current || current->owner_ != id()) {
        current = current ? current->Copy() : Material::Create();
        current->owner_ = id();
    }
    return *current;
}

void Renderer::properties(int part, PropertyBlock block) {
    const size_t place = part + 1;
    if (properties_.size() <= place) properties_.resize(place + 1);
    properties_[place] = std::move(block);
}

void Renderer::Show(Painter& painter) {
    static uint64_t drawn = 0;
    drawnAt_ = ++drawn;
    RunGuarded(this, "drawing", [&] {
        BeginPart(painter, 0);
        Draw(painter);
    });
}

void Renderer::BeginPart(Painter& painter, int part) const {
    if (materials.empty() && properties_.empty() && mask == MaskMode::None && !isFramed)
        return painter.Use();  // mostly

    const size_t place = part;
    const Material* material = place < materials.size() ? materials[place].get() : nullptr;

    PropertyBlock overrides;
    if (!properties_.empty()) {
        const bool hasOwn = place + 1 < properties_.size() && !properties_[place + 1].empty();
        overrides = properties_[hasOwn ? place + 1 : 0];
    }

    painter.Use(material, overrides, {mask, isFramed});
}

}  // namespace engine
