/*
 * Holds the pose of a skeleton and works out from it where the bones are. Callers change the
 * bones' own values, then call UpdateWorld, which places parents before children and lets one IK
 * after the other turn its bones towards a target. These turns are kept apart from the pose, so a
 * second update of the same pose gives the same result.
 */
#include "engine/skeleton/skeleton.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

namespace {

float AngleOf(Vec2 direction) { return glm::degrees(std::atan2(direction.y, direction.x)); }

// The angle between two sides of a triangle, opposite the third.
float AngleBetween(float a, float b, float opposite) {
    // Neither a nor b may be 0. Rounding can carry the cosine of a flat triangle just past 1,
    // where acos gives no number, hence the clamp.
    const float cosine = (a * a + b * b - opposite * opposite) / (2 * a * b);
    return glm::degrees(std::acos(std::clamp(cosine, -1.0f, 1.0f)));
}

template <class T>
T* Find(std::vector<T>& all, std::string_view name) {
    const auto found = std::ranges::find(all, name, &T::name);
    return found == all.end() ? nullptr : &*found;
}

}  // namespace

float Skeleton::Bone::worldRotation() const { return AngleOf(world.x); }
Vec2 Skeleton::Bone::worldScale() const { return {glm::length(world.x), glm::length(world.y)}; }

Skeleton::Skeleton(Ref<SkeletonData> data) : data_(std::move(data)) {
    if (!data_) return;
    // Parents, children and slots point into this vector, so it must never grow beyond what is
    // reserved here.
    bones_.reserve(data_->bones.size());
    for (const SkeletonData::Bone& bone : data_->bones) {
        Bone* parent = bone.parent == SkeletonData::none ? nullptr : &bones_[bone.parent];
        bones_.push_back({bone.rest, bone.name, parent});
        if (parent) parent->children.push_back(&bones_.back());
    }
    for (const SkeletonData::Slot& slot : data_->slots)
        slots_.push_back({static_cast<int>(slots_.size()), slot.name, &bones_[slot.bone]});
    for (const SkeletonData::Ik& ik : data_->iks) iks_.push_back({ik.name, ik.mix});
    order_.resize(slots_.size());
    turns_.resize(bones_.size());
    skin_ = data_->skins.front();
    Rest();
    UpdateWorld();
}

Skeleton::Bone* Skeleton::FindBone(std::string_view name) { return Find(bones_, name); }
Skeleton::Slot* Skeleton::FindSlot(std::string_view name) { return Find(slots_, name); }
Skeleton::Ik* Skeleton::FindIk(std::string_view name) { return Find(iks_, name); }

void Skeleton::skin(std::shared_ptr<const Skin> skin) {
    if (!skin && data_) skin = data_->skins.front();
    skin_ = std::move(skin);
}

const std::shared_ptr<const Attachment>& Skeleton::ShownBy(const Slot& slot) const {
    // The current skin goes first, and the default one fills its gaps. Without data there is no
    // skin to ask, so this needs a skeleton that has some.
    const auto& shown = skin_->Find(slot.index, slot.attachment);
    return shown ? shown : data_->skins.front()->Find(slot.index, slot.attachment);
}

// --- Rest

void Skeleton::RestBones() {
    // Assigns only the pose part of a bone: its name, its links and its world place stay.
    for (size_t i = 0; i < bones_.size(); i++) static_cast<BonePose&>(bones_[i]) = data_->bones[i].rest;
}

void Skeleton::Rest(Slot& slot) {
    const SkeletonData::Slot& rest = data_->slots[slot.index];
    slot.attachment = rest.attachment;
    slot.color = rest.color;
}

void Skeleton::Rest() {
    RestBones();
    for (Slot& slot : slots_) Rest(slot);
    std::iota(order_.begin(), order_.end(), uint16_t{0});
}

// --- The world

void Skeleton::UpdateWorld() {
    // Reach adds to these, so what the last update left must go first.
    std::ranges::fill(turns_, 0);
    PlaceFrom(0);
    for (size_t i = 0; i < iks_.size(); i++)
        if (iks_[i].mix > 0) Reach(data_->iks[i], iks_[i].mix);
}

// Places this bone and all later ones. Earlier ones can't hang on it, and each finds its parent's
// world already worked out.
void Skeleton::PlaceFrom(size_t first) {
    const Affine home{{scale.x, 0}, {0, scale.y}, position};
    for (size_t i = first; i < bones_.size(); i++) {
        Bone& bone = bones_[i];
        BonePose pose = bone;
        pose.rotation += turns_[i];
        bone.world = pose.placement().Inside(bone.parent ? bone.parent->world : home);
    }
}

void Skeleton::Reach(const SkeletonData::Ik& ik, float mix) {
    const bool isPair = ik.upper != SkeletonData::none;
    const size_t first = isPair ? ik.upper : ik.bone;
    const Bone &root = bones_[first], &last = bones_[ik.bone];
    // Seen from the parent, whatever turns or mirrors that.
    const Affine home{{scale.x, 0}, {0, scale.y}, position};
    const Affine& around = root.parent ? root.parent->world : home;
    // The target as seen from the joint, in the space in which the root's rotation counts.
    const Vec2 way = around.Inverse().Apply(bones_[ik.target].world.origin) - root.position;
    const auto turn = [&](size_t bone, float rotation) {
        // Counts what earlier IKs have turned already, and goes only as far as the mix: from 10 to
        // 50 degrees at 0.5 adds 20.
        turns_[bone] += WrapAngle(rotation - bones_[bone].rotation - turns_[bone]) * mix;
    };

    const Vec2 end = ik.end * last.scale;
    if (!isPair) {
        // There is no way to what lies on the joint itself.
        if (way != Vec2(0)) turn(first, AngleOf(way) - AngleOf(end));
    } else {
        const Vec2 joint = last.position * root.scale;
        // The lower part lies in the root's space, so the root's scale stretches it too; a
        // mirrored one still needs a positive length.
        const float upper = glm::length(joint), lower = glm::length(end) * std::abs(root.scale.x);
        // Lengths of 3 and 2 reach from 1 to 5. A target at 9 counts as 5, and the limb points at
        // it, stretched out.
        const float distance = std::clamp(glm::length(way), std::abs(upper - lower), upper + lower);
        if (upper * lower * distance == 0) return;
        const float side = ik.clockwise ? 1 : -1;
        // With lengths 3 and 4, a target 5 away along x, and clockwise set, the upper part points
        // to 53 degrees and the lower one turns back by 90, to -37.
        const float toJoint = AngleOf(way) + side * AngleBetween(upper, distance, lower);
        // How much further the lower part turns at the joint.
        const float bent = -side * (180 - AngleBetween(upper, lower, distance));
        const float rotation = toJoint - AngleOf(joint);
        turn(first, rotation);
        // A child's rotation counts from its parent, so the upper part's is taken off, and then
        // the angle at which the end lies on the bone.
        turn(ik.bone, toJoint + bent - rotation - AngleOf(end));
    }
    // The next IK may start from these bones or aim at them, so they are placed anew at once.
    PlaceFrom(first);
}

}  // namespace engine
