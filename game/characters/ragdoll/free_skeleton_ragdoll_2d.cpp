#include "game/characters/ragdoll/free_skeleton_ragdoll_2d.h"

#include <algorithm>

#include "game/foundation/pointer_triggers.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Characters {

COMPONENT(FreeSkeletonRagdoll2D, "Characters.FreeSkeletonRagdoll2D");
COMPONENT(FreeSkeletonsRagdoll2D, "Characters.FreeSkeletonsRagdoll2D");

// --- The one that stays

void FreeSkeletonRagdoll2D::OnFirstFrame() {
    object().GetOrAdd<BeginDragTrigger>()->onBeginDrag.Add(this, [this](PointerEvent&) {
        // A wait left from the last drop would switch the bottom bones off as soon as the finger
        // pauses.
        waitCor_.Stop();
        LetBottomSwing(true);
    });
    object().GetOrAdd<PointerUpTrigger>()->onPointerUp.Add(this, [this](PointerEvent&) {
        if (IsActive()) Restart(waitCor_, WaitUntilStopped());
    });
    if (applyOnStart) Start(BeginToSwing());
}

Routine FreeSkeletonRagdoll2D::BeginToSwing() {
    co_await NextFrame();
    Apply();
}

void FreeSkeletonRagdoll2D::Apply() {
    // Looked up before Remove, so that an unknown starting bone leaves a ragdoll that already
    // swings as it is.
    const Skeleton::Bone* first = StartingBone();
    if (!first) return;
    Remove();
    RecursivelyCreateBoneProxies(*first, &object());
    if (disableIK)
        for (Skeleton::Ik& ik : body().skeleton().iks()) ik.mix = 0;
    Swing<FreeBoneJoint2D>();
}

void FreeSkeletonRagdoll2D::RecursivelyCreateBoneProxies(const Skeleton::Bone& bone, SceneObject* parent) {
    // A bone enters boneTable before its children do, which keeps parents first, as
    // SetSkeletonPosition needs it.
    SceneObject* stand = CreateBoneProxies(bone.name, parent);
    for (const Skeleton::Bone* child : bone.children) RecursivelyCreateBoneProxies(*child, stand);
}

Routine FreeSkeletonRagdoll2D::WaitUntilStopped() {
    while (velocity() != Vec2(0, 0)) co_await NextFrame();
    LetBottomSwing(false);
}

void FreeSkeletonRagdoll2D::LetBottomSwing(bool on) {
    for (const Ref<FreeBonesJoint2D>& joint : joints)
        if (joint && std::ranges::find(bottomBoneNames, joint->object().name()) != bottomBoneNames.end())
            static_cast<FreeBoneJoint2D&>(*joint).canWork = on;
}

bool FreeSkeletonRagdoll2D::IsHolded() const {
    const SceneObject* above = object().parent();
    const auto* thing = above ? above->Get<Sandbox::SandboxObject>() : nullptr;
    return thing && Function::CheckIsBelongToTargetObj(*thing, "Adult");
}

Vec2 FreeSkeletonRagdoll2D::drift() const {
    const Sandbox::SandboxWorld* world = Sandbox::SandboxWorld::instance();
    // If the view shifts world and thing alike by -0.5, OnFrame takes that off again and the
    // velocity stays 0.
    return world ? Vec2(world->object().worldPosition()) : Vec2(0, 0);
}

// --- The one that comes and goes

void FreeSkeletonsRagdoll2D::OnFirstFrame() {
    object().GetOrAdd<BeginDragTrigger>()->onBeginDrag.Add(this, [this](PointerEvent&) {
        if (IsActive()) return;
        waitCor_.Stop();
        Apply();
    });
    object().GetOrAdd<EndDragTrigger>()->onEndDrag.Add(this, [this](PointerEvent&) {
        if (IsActive()) Restart(waitCor_, WaitUntilStopped());
    });
    if (applyOnStart) Start(BeginToSwing());
}

Routine FreeSkeletonsRagdoll2D::BeginToSwing() {
    co_await NextFrame();
    Apply();
}

void FreeSkeletonsRagdoll2D::Apply() {
    Remove();
    SceneObject* first = CreateBoneProxies(startingBoneName, pivot());
    if (!first) return;
    // Each named bone hangs directly on the first one, however deep it lies in the skeleton.
    for (const std::string& name : childBoneNames) CreateBoneProxies(name, first);
    Swing<FreeBonesJoint2D>();
}

Routine FreeSkeletonsRagdoll2D::WaitUntilStopped() {
    while (velocity() != Vec2(0, 0)) co_await NextFrame();
    Remove();
}

}  // namespace game::Characters
