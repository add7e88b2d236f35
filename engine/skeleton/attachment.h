// What a slot of a skeleton shows: a picture that its bone carries, or one on a mesh that several bones bend.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/corners.h"
#include "engine/drawing/sprite.h"

namespace engine {

// A mesh without its picture. All pictures that are ever put on it share it.
struct SlotMesh {
    // As they lie on the slot's bone, and in the picture: 0 0 is the bottom left of the uncut one.
    std::vector<Vec2> vertices, uvs;
    // Three indices to a triangle.
    std::vector<uint16_t> triangles;

    // How much a bone moves a vertex, and where that lies on the bone. All of a vertex add up to 1.
    struct Pull {
        int bone;
        float weight;
        Vec2 place;
    };
    // By the vertices; `pullEnds` has where those of each vertex end. Empty when only the slot's bone moves
    // it.
    std::vector<Pull> pulls;
    std::vector<size_t> pullEnds;
};

// Never changes: what looks different is another one.
class Attachment {
 public:
    // `place` is where the picture lies on the bone; a mesh has its own.
    explicit Attachment(Ref<Sprite> itsPicture, const Affine& itsPlace = {},
                        std::shared_ptr<const SlotMesh> itsMesh = nullptr);
    Attachment(const Attachment&) = delete;
    Attachment& operator=(const Attachment&) = delete;

    // The same with another picture. A plain one keeps its own size; on a mesh, the uncut picture takes the
    // place of the old one.
    std::shared_ptr<const Attachment> With(Ref<Sprite> other) const;

    // May be none: then there is nothing to be seen, but another one can take its place.
    const Ref<Sprite> picture;
    const Affine place;
    const std::shared_ptr<const SlotMesh> mesh;

    // --- For drawing

    // Is it worth drawing? Of a wholly clear picture, a single pixel is left.
    bool visible() const { return visible_; }
    // What the picture covers of the mesh; null without one.
    const SlotMesh* seenMesh() const { return seenMesh_.get(); }
    // Where its corners lie on the slot's bone, and in the texture.
    std::span<const Vec2> vertices() const { return seenMesh_ ? std::span(seenMesh_->vertices) : corners_; }
    std::span<const Vec2> uvs() const { return uvs_; }
    std::span<const uint16_t> triangles() const;

 private:
    bool visible_ = false;
    std::shared_ptr<const SlotMesh> seenMesh_;
    Corners corners_{};
    std::vector<Vec2> uvs_;
};

}  // namespace engine
