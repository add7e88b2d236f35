// What draws a skeleton has in common: it turns slots into a mesh, each frame.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/listed.h"
#include "engine/drawing/mesh.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/renderer.h"

namespace engine {

class Attachment;
class Skeleton;
class SkeletonBody;

class SkeletonPart {
 public:
    explicit SkeletonPart(Renderer* renderer) : renderer_(renderer) {}

    // What is drawn, in the skeleton's space. Slots that follow each other with the same material make one
    // part of it, and the renderer has that material there. Written anew in each frame, except for
    // `shaderUvs`.
    const Ref<Mesh>& mesh() const { return mesh_; }
    // The mesh and the materials are those of this frame now.
    Event<> onRebuilt;

    // A picture that is drawn.
    struct Shape {
        // Around all of it.
        Rect area;
        // Three to a triangle, and where they lie in the texture.
        std::vector<Vec2> corners, uvs;
        // Null when its triangles count as solid.
        Ref<const Texture> texture;

        bool Shows(Vec2 point) const;
    };
    std::vector<Shape> Shapes(const Affine& placement) const;

    // Builds the meshes of all, whether they can be seen or not. Called by the frame.
    static void BuildAll();

 protected:
    ~SkeletonPart() = default;

    // The slots to draw, by name; all from the first one, or up to the last one, when it is empty.
    std::string from_, to_;
    // Looks for the slots again.
    void Forget() { foundFor_ = 0; }

    // The upright rectangle around the mesh.
    const Rect& bounds() const { return bounds_; }
    // Draws the mesh as it lies in the world. `begin` makes the painter ready for one of its parts.
    void Draw(Painter& painter, const Affine& placement, Color color, const std::function<void(int)>& begin);

 private:
    // A slot that is seen.
    struct Piece {
        std::shared_ptr<const Attachment> attachment;
        Color color;
        int part = 0;
        size_t firstVertex = 0;
    };

    void Build();
    // Says whether all that is wanted is there.
    bool FindSlots(const SkeletonBody& body);
    void Gather(const Skeleton& skeleton);
    // Adds the corners of what a slot shows to the mesh.
    void Place(const Attachment& attachment, const Skeleton& skeleton, const Affine& bone);
    // Writes what stays the same until something else is seen.
    void Arrange(size_t parts);

    Renderer* const renderer_;
    const Ref<Mesh> mesh_ = Mesh::Create();
    Rect bounds_;

    // The slots' numbers, and the skeleton for which that holds.
    int first_ = -1, last_ = -1;
    uint32_t foundFor_ = 0;

    // Lists keep what they once had room for: nothing is allocated while the skeleton only moves.
    std::vector<Piece> pieces_;
    size_t seen_ = 0;
    std::vector<Ref<Material>> materials_;
    std::vector<std::vector<uint16_t>> spareParts_;
    std::vector<Vertex> corners_;
    Listed<SkeletonPart> listed_{this};
};

}  // namespace engine
