// A mesh that stands in a scene. Its pictures come from its materials ("_MainTex").
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/drawing/renderer.h"

namespace engine {

class MeshRenderer final : public Renderer {
 public:
    Ref<Mesh> mesh;

    MORE_FIELDS(Renderer, mesh)

    Rect worldBounds() const override;

 private:
    void Draw(Painter& painter) override;
};

}  // namespace engine
