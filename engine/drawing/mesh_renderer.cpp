#include "engine/drawing/mesh_renderer.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(MeshRenderer, "Engine.MeshRenderer");

Rect MeshRenderer::worldBounds() const {
    if (!mesh || mesh->vertices.empty()) return {};
    const Affine& placement = object().placement();
    const Vec2 first = placement.Apply(mesh->vertices[0]);
    Rect bounds{first, first};
    for (const Vec2 vertex : mesh->vertices) bounds = bounds.With(placement.Apply(vertex));
    return bounds;
}

void MeshRenderer::Draw(Painter& painter) {
    if (!mesh) return;
    std::vector<Vertex> corners;
    for (size_t i = 0; i < mesh->vertices.size(); i++)
        corners.push_back({object().placement().Apply(mesh->vertices[i]),
                           i < mesh->uvs.size() ? mesh->uvs[i] : Vec2(0), color});
    for (size_t part = 0; part < mesh->parts.size(); part++) {
        BeginPart(painter, static_cast<int>(part));
        painter.Triangles(nullptr, corners, mesh->parts[part], mesh->shaderUvs);
    }
}

}  // namespace engine
