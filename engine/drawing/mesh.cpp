#include "engine/drawing/mesh.h"

#include <algorithm>

#include "engine/base/fail.h"

namespace engine {

namespace {

Ref<Asset> ReadMesh(std::string_view bytes, const std::string& path) {
    Ref<Mesh> mesh = Mesh::Create();
    ReadRecord(*mesh, ReadJson(bytes), path);
    for (const std::vector<uint16_t>& part : mesh->parts)
        for (const uint16_t corner : part)
            if (corner >= mesh->vertices.size()) Fail("a triangle has a corner too many");
    return mesh;
}
ASSET(Mesh, ReadMesh, ".mesh");

}  // namespace

Ref<Mesh> Mesh::Copy() const {
    Ref<Mesh> copy = Create();
    copy->vertices = vertices;
    copy->uvs = uvs;
    copy->shaderUvs = shaderUvs;
    copy->parts = parts;
    return copy;
}

}  // namespace engine
