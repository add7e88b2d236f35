/*
 * Works out once, in the constructor, all that drawing needs: a plain picture gets four corners on
 * the bone, one on a mesh gets the part of the mesh that it covers. Afterwards nothing changes, so
 * the results can be handed out as spans.
 */
#include "engine/skeleton/attachment.h"

#include <algorithm>
#include <utility>

#include "engine/skeleton/mesh_cut.h"

namespace engine {

Attachment::Attachment(Ref<Sprite> itsPicture, const Affine& itsPlace,
                       std::shared_ptr<const SlotMesh> itsMesh)
    : picture(std::move(itsPicture)), place(itsPlace), mesh(std::move(itsMesh)), seenMesh_(mesh) {
    const Sprite* shown = picture.get();
    if (!shown || !shown->texture) return;
    visible_ = shown->rect.size() != Vec2(1);

    const Rect uv = shown->uv();
    if (!mesh) {
        corners_ = CornersOf(shown->place(), place);
        uvs_ = {uv.min, {uv.min.x, uv.max.y}, uv.max, {uv.max.x, uv.min.y}};
        return;
    }
    // Clear edges were cut off: what is left fills only a part of the place.
    const Vec2 size = shown->rect.size(), corner = (shown->fullSize - size) * 0.5f + shown->trimOffset;
    // With a full size of 100, 50 left and no offset, the corner is 25 and this spans 0.25 to
    // 0.75.
    const Rect left{corner / shown->fullSize, (corner + size) / shown->fullSize};
    if (visible_ && !std::ranges::all_of(mesh->uvs, [&](Vec2 each) { return left.Contains(each); }))
        seenMesh_ = std::make_shared<SlotMesh>(Cut(*mesh, left));
    for (const Vec2 each : seenMesh_->uvs)
        uvs_.push_back(uv.min + (each * shown->fullSize - corner) / size * uv.size());
}

std::shared_ptr<const Attachment> Attachment::With(Ref<Sprite> other) const {
    // Hands on the whole mesh, not the cut one: the other picture may cover more of it.
    return std::make_shared<Attachment>(std::move(other), place, mesh);
}

std::span<const uint16_t> Attachment::triangles() const {
    static constexpr uint16_t quad[] = {0, 1, 2, 0, 2, 3};
    return seenMesh_ ? std::span<const uint16_t>(seenMesh_->triangles) : quad;
}

}  // namespace engine
