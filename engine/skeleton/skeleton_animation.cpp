#include "engine/skeleton/skeleton_animation.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/skeleton/skeleton.h"

namespace engine {

namespace {

// Pictures can't be half exchanged: from here on, the new one is seen.
constexpr float enoughToShow = 0.5f;

// The track of a bone or slot, or null.
template <class Track>
const Track* Find(const std::vector<Track>& tracks, int Track::*number, int wanted) {
    const auto found = std::ranges::lower_bound(tracks, wanted, {}, number);
    return found == tracks.end() || (*found).*number != wanted ? nullptr : &*found;
}

// Around the circle the short way. All of the weight gives exactly what is wanted.
float Turned(float from, float to, float weight) {
    return weight >= 1 ? to : from + WrapAngle(to - from) * weight;
}

}  // namespace

void SkeletonAnimation::Apply(Skeleton& skeleton, float time, float weight, const SkeletonAnimation* next,
                              float nextWeight) const {
    const SkeletonData& data = *skeleton.data();
    const float leaving = next ? weight * (1 - nextWeight) : weight;
    for (const BoneTrack& track : bones) {
        const BoneTrack* other = next ? Find(next->bones, &BoneTrack::bone, track.bone) : nullptr;
        const BonePose& rest = data.bones[track.bone].rest;
        BonePose& pose = skeleton.bones()[track.bone];
        if (!track.rotation.empty()) {
            const float part = other && !other->rotation.empty() ? weight : leaving;
            pose.rotation = Turned(pose.rotation, rest.rotation + track.rotation.At(time), part);
        }
        if (!track.position.empty()) {
            const float part = other && !other->position.empty() ? weight : leaving;
            pose.position = glm::mix(pose.position, rest.position + track.position.At(time), part);
        }
        if (!track.scale.empty()) {
            const float part = other && !other->scale.empty() ? weight : leaving;
            pose.scale = glm::mix(pose.scale, rest.scale * track.scale.At(time), part);
        }
    }
    for (const SlotTrack& track : slots) {
        const SlotTrack* other = next ? Find(next->slots, &SlotTrack::slot, track.slot) : nullptr;
        Skeleton::Slot& slot = skeleton.slots()[track.slot];
        if (!track.color.empty()) {
            float part = other && !other->color.empty() ? weight : leaving;
            // What is there or not, like a light in the eyes, is never half there.
            if (track.color.steps()) part = part > enoughToShow ? 1 : 0;
            slot.color = Mix(slot.color, track.color.At(time), part);
        }
        const std::string* shown = track.attachment.At(time);
        const bool othersToo = other && !other->attachment.empty();
        if (shown && (othersToo ? weight : leaving) > enoughToShow) slot.attachment = *shown;
    }
    const std::vector<uint16_t>* wanted = order.At(time);
    if (wanted && (next && !next->order.empty() ? weight : leaving) > enoughToShow) skeleton.order(*wanted);
}

}  // namespace engine
