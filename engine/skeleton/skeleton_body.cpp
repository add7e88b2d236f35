/*
 * Ties a skeleton to an object in the scene and offers its animations as numbered clips. BeginPose
 * resets the pose, ApplyClip lays clips over it, and Pose turns the result into places in the
 * skeleton's space and tells the listeners.
 */
#include "engine/skeleton/skeleton_body.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace engine {

COMPONENT(SkeletonBody, "Engine.SkeletonBody");

void SkeletonBody::data(Ref<SkeletonData> data) {
    static uint32_t newest = 0;
    // One count for all bodies, starting at 1, so no two settings of data share an id and 0 stays
    // free for none.
    clipsId_ = ++newest;
    Skeleton built(std::move(data));
    built.position = skeleton_.position;
    built.scale = skeleton_.scale;
    skeleton_ = std::move(built);
    // The new skeleton starts with its default skin; the name is looked up again in the new data.
    if (!skin_.empty()) skin(skin_);
    onRebuilt();
}

void SkeletonBody::skin(const std::string& name) {
    skin_ = name;
    if (!valid()) return;
    std::shared_ptr<const Skin> found = name.empty() ? nullptr : data()->FindSkin(name);
    if (!found && !name.empty()) LogError("{}: its skeleton has no skin \"{}\"", object().path(), name);
    // Null, for an empty or unknown name, brings back the default skin.
    skeleton_.skin(std::move(found));
}

Affine SkeletonBody::placement() const {
    const Affine& place = object().placement();
    // Only the axes grow; the origin stays where the object is.
    const float size = object().Get<UiRect>() ? pixelsPerUnit : 1;
    return {place.x * size, place.y * size, place.origin};
}

int SkeletonBody::FindClip(std::string_view name) const { return valid() ? data()->FindAnimation(name) : -1; }

float SkeletonBody::ClipLength(int clip) const { return data()->animations[clip].length; }

void SkeletonBody::BeginPose() { skeleton_.Rest(); }

void SkeletonBody::ApplyClip(int clip, float time, float weight, int next, float nextWeight) {
    const auto& animations = data()->animations;
    animations[clip].Apply(skeleton_, time, weight, next < 0 ? nullptr : &animations[next], nextWeight);
}

void SkeletonBody::PoseAll() {
    // By index: listeners may make more.
    const std::vector<SkeletonBody*>& all = Listed<SkeletonBody>::all();
    for (size_t i = 0; i < all.size(); i++)
        if (all[i]->updating && all[i]->running()) all[i]->Pose();
}

void SkeletonBody::Pose() {
    skeleton_.UpdateWorld();
    if (onPosed.empty()) return;
    onPosed();
    // Listeners may have moved bones, so the world is worked out again.
    skeleton_.UpdateWorld();
}

}  // namespace engine
