// How the bones and slots of a skeleton move.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/timeline.h"

namespace engine {

class Skeleton;

struct SkeletonAnimation {
    struct BoneTrack {
        int bone;
        Timeline<float> rotation;
        Timeline<Vec2> position, scale;
    };
    struct SlotTrack {
        int slot;
        // Names of attachments; an empty one shows nothing.
        Steps<std::string> attachment;
        Timeline<Color> color;
    };

    std::string name;
    float length = 0;
    // Those that move, by their numbers.
    std::vector<BoneTrack> bones;
    std::vector<SlotTrack> slots;
    // All slots, the first one drawn first.
    Steps<std::vector<uint16_t>> order;

    // Lays its pose at a time over that of the skeleton, as far as the weight says. What `next` does not move
    // goes back meanwhile to what lay below, as far as that one is in.
    void Apply(Skeleton& skeleton, float time, float weight, const SkeletonAnimation* next = nullptr,
               float nextWeight = 0) const;
};

}  // namespace engine
