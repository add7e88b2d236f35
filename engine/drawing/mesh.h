// A shape made of triangles, with a picture on it. It may change in every frame.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/fields.h"
#include "engine/storage/resources.h"

namespace engine {

class Mesh final : public Asset {
 public:
    static Ref<Mesh> Create() { return new Mesh; }
    Ref<Mesh> Copy() const;

    // The corners, in the object's own coordinates, and where each lies in the picture: 0 0 is its bottom
    // left, 1 1 its top right.
    std::vector<Vec2> vertices, uvs;
    // Where shaders think that each corner lies, if that is not the same.
    std::vector<Vec2> shaderUvs;
    // Three indices to a triangle. Each part is drawn with a material of its own.
    std::vector<std::vector<uint16_t>> parts;

    // As files (.mesh) write them, too.
    FIELDS(vertices, uvs, shaderUvs, parts)

 private:
    Mesh() = default;
};

}  // namespace engine
