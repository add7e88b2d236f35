#include "engine/skeleton/skeleton_part.h"

#include <algorithm>
#include <span>
#include <utility>

#include "engine/base/log.h"
#include "engine/drawing/corners.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace engine {

// --- Building

void SkeletonPart::BuildAll() {
    // By index: listeners may make more.
    const std::vector<SkeletonPart*>& all = Listed<SkeletonPart>::all();
    for (size_t i = 0; i < all.size(); i++)
        if (all[i]->renderer_->running()) all[i]->Build();
}

void SkeletonPart::Build() {
    const auto* body = renderer_->object().GetAbove<SkeletonBody>();
    mesh_->vertices.clear();
    if (body && body->valid() && FindSlots(*body)) {
        Gather(body->skeleton());
    } else if (seen_ > 0) {
        seen_ = 0;
        Arrange(0);
    }
    bounds_ = {};
    if (!mesh_->vertices.empty()) bounds_ = {mesh_->vertices[0], mesh_->vertices[0]};
    for (const Vec2 vertex : mesh_->vertices) bounds_ = bounds_.With(vertex);
    if (!onRebuilt.empty()) onRebuilt();
}

bool SkeletonPart::FindSlots(const SkeletonBody& body) {
    if (foundFor_ != body.clipsId()) {
        foundFor_ = body.clipsId();
        first_ = body.data()->FindSlot(from_);
        last_ = body.data()->FindSlot(to_);
        for (const std::string& slot : {from_, to_})
            if (!slot.empty() && body.data()->FindSlot(slot) == SkeletonData::none)
                LogError("{}: {} has no slot \"{}\"", renderer_->object().path(), body.data()->path, slot);
    }
    return (from_.empty() || first_ != SkeletonData::none) && (to_.empty() || last_ != SkeletonData::none);
}

void SkeletonPart::Gather(const Skeleton& skeleton) {
    const Ref<Material>& usual = skeleton.data()->material;
    const std::vector<uint16_t>& order = skeleton.order();
    size_t seen = 0, parts = 0;
    bool othersSeen = false, othersDraw = false;
    const auto beginPart = [&](const Ref<Material>& material) {
        const bool isMore = materials_.size() == parts;
        if (isMore) materials_.emplace_back();
        othersDraw |= isMore || materials_[parts] != material;
        materials_[parts++] = material;
    };

    auto next = first_ == SkeletonData::none ? order.begin() : std::ranges::find(order, first_);
    for (bool isLast = false; !isLast && next != order.end(); ++next) {
        isLast = *next == last_;
        const Skeleton::Slot& slot = skeleton.slots()[*next];
        const auto& attachment = skeleton.ShownBy(slot);
        if (!attachment || !attachment->visible() || slot.color.a <= 0) continue;

        const Ref<Material>& material = slot.material ? slot.material : usual;
        if (parts == 0 || materials_[parts - 1] != material) beginPart(material);
        if (pieces_.size() == seen) pieces_.emplace_back();
        Piece& piece = pieces_[seen++];
        const int part = static_cast<int>(parts) - 1;
        if (piece.attachment != attachment || piece.part != part) {
            piece.attachment = attachment;
            piece.part = part;
            othersSeen = true;
        }
        piece.color = slot.color;
        piece.firstVertex = mesh_->vertices.size();
        Place(*attachment, skeleton, slot.bone->world);
    }

    // Who asks for its material gets one even while there is nothing to be seen.
    if (parts == 0) beginPart(usual);
    if (othersSeen || seen != seen_) {
        seen_ = seen;
        Arrange(parts);
    }
    if (othersDraw || parts != materials_.size()) {
        materials_.resize(parts);
        renderer_->materials = materials_;
    }
}

void SkeletonPart::Place(const Attachment& attachment, const Skeleton& skeleton, const Affine& bone) {
    std::vector<Vec2>& vertices = mesh_->vertices;
    const SlotMesh* mesh = attachment.seenMesh();
    if (!mesh || mesh->pulls.empty()) {
        for (const Vec2 vertex : attachment.vertices()) vertices.push_back(bone.Apply(vertex));
        return;
    }
    size_t pull = 0;
    for (const size_t end : mesh->pullEnds) {
        Vec2 place(0);
        for (; pull < end; pull++) {
            const SlotMesh::Pull& by = mesh->pulls[pull];
            place += skeleton.bones()[by.bone].world.Apply(by.place) * by.weight;
        }
        vertices.push_back(place);
    }
}

void SkeletonPart::Arrange(size_t parts) {
    Mesh& mesh = *mesh_;
    for (; mesh.parts.size() > parts; mesh.parts.pop_back())
        spareParts_.push_back(std::move(mesh.parts.back()));
    for (; mesh.parts.size() < parts; spareParts_.pop_back()) {
        if (spareParts_.empty()) spareParts_.emplace_back();
        mesh.parts.push_back(std::move(spareParts_.back()));
    }
    for (std::vector<uint16_t>& part : mesh.parts) part.clear();
    mesh.uvs.clear();
    for (size_t i = 0; i < seen_; i++) {
        const Piece& piece = pieces_[i];
        mesh.uvs.insert(mesh.uvs.end(), piece.attachment->uvs().begin(), piece.attachment->uvs().end());
        for (const uint16_t corner : piece.attachment->triangles())
            mesh.parts[piece.part].push_back(static_cast<uint16_t>(piece.firstVertex + corner));
    }
}

bool SkeletonPart::Shape::Shows(Vec2 point) const {
    if (!area.Contains(point)) return false;
    const auto turn = [](Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; };
    for (size_t i = 0; i < corners.size(); i += 3) {
        const Vec2 a = corners[i + 1] - corners[i], b = corners[i + 2] - corners[i], way = point - corners[i];
        // How far it lies towards the second and the third corner.
        const float whole = turn(a, b), toA = turn(way, b) / whole, toB = turn(a, way) / whole;
        if (!(toA >= 0 && toB >= 0 && toA + toB <= 1)) continue;
        if (!texture || texture->coming()) return true;
        const Vec2 at = uvs[i] + (uvs[i + 1] - uvs[i]) * toA + (uvs[i + 2] - uvs[i]) * toB,
                   pixel = at * texture->size();
        if (texture->IsSolid(static_cast<int>(pixel.x), static_cast<int>(pixel.y))) return true;
    }
    return false;
}

std::vector<SkeletonPart::Shape> SkeletonPart::Shapes(const Affine& placement) const {
    std::vector<Shape> shapes;
    for (const Piece& piece : std::span(pieces_).first(seen_)) {
        // A picture may show nothing of its mesh.
        if (piece.attachment->triangles().empty()) continue;
        Shape& shape = shapes.emplace_back();
        shape.texture = piece.attachment->picture->texture;
        for (const uint16_t corner : piece.attachment->triangles()) {
            shape.corners.push_back(placement.Apply(mesh_->vertices[piece.firstVertex + corner]));
            shape.uvs.push_back(piece.attachment->uvs()[corner]);
        }
        shape.area = {shape.corners[0], shape.corners[0]};
        for (const Vec2 corner : shape.corners) shape.area = shape.area.With(corner);
    }
    return shapes;
}

// --- Drawing

void SkeletonPart::Draw(Painter& painter, const Affine& placement, Color color,
                        const std::function<void(int)>& begin) {
    const Mesh& mesh = *mesh_;
    if (seen_ == 0 || placement.flat()) return;
    if (!BoundsOf(CornersOf(bounds_, placement)).Overlaps(painter.view())) return;
    int part = -1;
    for (size_t i = 0; i < seen_; i++) {
        const Piece& piece = pieces_[i];
        const Texture* texture = piece.attachment->picture->texture.get();
        if (!texture) continue;
        const size_t count = piece.attachment->vertices().size(), end = piece.firstVertex + count;
        if (piece.part != part) begin(part = piece.part);
        const Color32 shown = color * piece.color;
        corners_.clear();
        for (size_t at = piece.firstVertex; at < end; at++)
            corners_.push_back({placement.Apply(mesh.vertices[at]), mesh.uvs[at], shown});
        std::span<const Vec2> shaderUvs = mesh.shaderUvs;
        shaderUvs =
            shaderUvs.size() < end ? std::span<const Vec2>() : shaderUvs.subspan(piece.firstVertex, count);
        painter.Triangles(texture, corners_, piece.attachment->triangles(), shaderUvs);
    }
}

}  // namespace engine
