/*
 * Builds the rainbow as one strip of inner and outer corners, from the left foot over the arc to
 * the right foot, and writes it as JSON.
 */
#include "game/props/main_map/rainbow_mesh_creator.h"

#include <cmath>
#include <numbers>

#include "engine/base/files.h"
#include "engine/storage/data_folder.h"

namespace game {

COMPONENT(RainbowMeshCreator, "RainbowMeshCreator");

void RainbowMeshCreator::CreateMesh() {
    WriteFile(DataFolder::path() / "Rainbow.mesh.json", WriteJson(WriteRecord(*Arc())));
}

Ref<Mesh> RainbowMeshCreator::Arc() const {
    const Ref<Mesh> mesh = Mesh::Create();
    const auto add = [&](Vec2 corner) {
        mesh->vertices.push_back(corner);
        // With the defaults, x from -8 to 8 becomes 0 to 1, and the top at 8.2 becomes 1.
        mesh->uvs.push_back(corner / Vec2(2 * outerRadius, outerRadius + footHeight) + Vec2(0.5f, 0));
    };
    const auto addPair = [&](Vec2 direction, float height) {
        for (const float radius : {innerRadius, outerRadius}) add(direction * radius + Vec2(0, height));
    };
    addPair({-1, 0}, 0);
    for (int i = 0; i <= pieces; i++) {
        const float angle =
            std::numbers::pi_v<float> * (1 - static_cast<float>(i) / static_cast<float>(pieces));
        addPair({std::cos(angle), std::sin(angle)}, footHeight);
    }
    addPair({1, 0}, 0);

    auto& corners = mesh->parts.emplace_back();
    // Each step joins two neighbouring pairs by two triangles: 32 pieces make 33 pairs, the feet
    // add 2, and 35 pairs give 34 quads.
    for (int at = 0; at + 3 < std::ssize(mesh->vertices); at += 2)
        for (const int next : {0, 1, 3, 0, 3, 2}) corners.push_back(static_cast<uint16_t>(at + next));
    return mesh;
}

}  // namespace game
