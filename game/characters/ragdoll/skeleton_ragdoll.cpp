#include "game/characters/ragdoll/skeleton_ragdoll.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game::Characters {

namespace {

bool IsZero(Vec2 v) { return glm::dot(v, v) < 1e-10f; }

}  // namespace

SceneObject* SkeletonRagdoll::pivot() const {
    SceneObject* found = object().FindChild("RagdollPivot");
    return found ? found : &object();
}

SceneObject* SkeletonRagdoll::CreateBoneProxies(std::string_view bone, SceneObject* parent) {
    const Skeleton::Bone* found = body().skeleton().FindBone(bone);
    if (!found) return nullptr;
    const Affine world = found->world.Inside(body().placement());
    SceneObject* stand = SceneObject::Create(std::string(bone), parent);
    if (!stand) return nullptr;
    stand->worldPosition(world.origin);
    stand->worldRotation(std::atan2(world.x.y, world.x.x) * 57.29578f);
    boneTable.push_back({std::string(bone), stand});
    return stand;
}

float SkeletonRagdoll::LengthwiseOf(std::string_view bone) const {
    const Skeleton::Bone* found = body().skeleton().FindBone(bone);
    // A bone at the end of its chain has no child to point to and counts as reaching along its own
    // x axis. A first child at (0, 2) gives 90.
    if (!found || found->children.empty()) return 0;
    const Vec2 to = found->children.front()->position;
    return std::atan2(to.y, to.x) * 57.29578f;
}

void SkeletonRagdoll::BeginToFollow() {
    isActive_ = true;
    mix = 1;
    // Drops the listener of an earlier call, so that a pose isn't overlaid twice.
    body().onPosed.Remove(posed_);
    posed_ = body().onPosed.Add(this, [this] { UpdateSpineSkeleton(); });
}

void SkeletonRagdoll::Remove() {
    isActive_ = false;
    for (const Proxy& proxy : boneTable) Destroy(proxy.object);
    boneTable.clear();
    joints.clear();
    if (auto* skeleton = object().Get<SkeletonBody>()) skeleton->onPosed.Remove(posed_);
}

void SkeletonRagdoll::UpdateSpineSkeleton() {
    Skeleton& skeleton = body().skeleton();
    const Affine toSkeleton = body().placement().Inverse();
    const float part = std::clamp(mix, 0.0f, 1.0f);
    for (const Proxy& proxy : boneTable) {
        Skeleton::Bone* bone = skeleton.FindBone(proxy.bone);
        if (!bone || !proxy.object) continue;
        // A parent that swings, too, is already where its own stand-in is.
        Affine parent = bone->parent ? bone->parent->world : Affine();
        // The parent's world placement dates from before this loop, which changes local values
        // without updating it. Measured against that, a child would take on its parent's swing a
        // second time.
        if (bone->parent) {
            const auto above = std::ranges::find(boneTable, bone->parent->name, &Proxy::bone);
            if (above != boneTable.end() && above->object)
                parent = above->object->placement().Inside(toSkeleton);
        }
        const Affine here = proxy.object->placement().Inside(toSkeleton).Inside(parent.Inverse());
        float angle = std::atan2(here.x.y, here.x.x) * 57.29578f;
        // A mirrored bone has its x axis reversed: with a rotation of 30 and a scale of -1 it
        // points at -150, and 180 more gives the 30 back.
        if (bone->scale.x < 0) angle += 180;
        bone->position += (here.origin - bone->position) * part;
        bone->rotation += WrapAngle(angle - bone->rotation) * part;
    }
}

void SkeletonRagdoll::OnFrame() {
    const Vec2 here = object().worldPosition(), drifted = drift();
    // A zero lastPosition_ stands for no measurement yet, so the first frame isn't taken for a
    // leap from the origin.
    if (!IsZero(lastPosition_)) velocity_ = here - lastPosition_ - (drifted - lastDrift_);
    lastPosition_ = here;
    lastDrift_ = drifted;
}

void SkeletonRagdoll::SetSkeletonPosition(Vec2 worldPosition) {
    if (!isActive_) {
        LogWarning("Can't call SetSkeletonPosition while Ragdoll is not active!");
        return;
    }
    std::vector<Vec2> places;
    for (const Proxy& proxy : boneTable) places.push_back(proxy.object->worldPosition());
    object().worldPosition(worldPosition);
    for (size_t i = 0; i < places.size(); i++) boneTable[i].object->worldPosition(places[i]);
    UpdateSpineSkeleton();
    // No pose precedes this call, so the world placements have to be brought up to date here.
    body().skeleton().UpdateWorld();
}

RoutineHandle SkeletonRagdoll::SmoothMix(float target, float duration) {
    return Start(ChangeMix(target, duration));
}

Routine SkeletonRagdoll::ChangeMix(float target, float duration) {
    const double begun = Clock::Now();
    const float from = mix;
    while (mix > 0) {
        const float passed = std::clamp(static_cast<float>(Clock::Now() - begun) / duration, 0.0f, 1.0f);
        // Slow at both ends: after a quarter of the time 0.156 of the way is done, so from 1 to 0
        // mix is then about 0.84.
        const float eased = passed * passed * (3 - 2 * passed);
        mix = target * eased + from * (1 - eased);
        if (passed >= 1) break;
        co_await NextFrame();
    }
}

}  // namespace game::Characters
