// Makes the shape of the rainbow, for those who draw it. In the game it does nothing.
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class RainbowMeshCreator final : public Component {
 public:
    // In units. The picture reaches up to the outer rim, and below the arc as far as its feet are high.
    float outerRadius = 8, innerRadius = 5.3f, footHeight = 0.2f;
    // Of how many straight pieces the arc consists.
    int pieces = 32;

    FIELDS(outerRadius, innerRadius, footHeight, pieces, CreateMesh)

    // Writes it as "Rainbow.mesh.json" into the data folder; content/Contents/Common/Meshes is its place.
    void CreateMesh();
    // Its place is the middle between the feet.
    Ref<Mesh> Arc() const;
};

}  // namespace game
