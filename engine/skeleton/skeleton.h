// A skeleton that lives: how its bones stand just now, and what its slots show.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/skeleton/skeleton_data.h"

namespace engine {

class Skeleton {
 public:
    // Where it stands on its parent can be changed; where that is in the world follows with UpdateWorld.
    struct Bone : BonePose {
        std::string_view name;
        // Null for a root.
        Bone* parent = nullptr;
        std::vector<Bone*> children = {};

        // In the skeleton's space.
        Affine world = {};
        Vec2 worldPosition() const { return world.origin; }
        // Where its x axis points.
        float worldRotation() const;
        // How long its axes are.
        Vec2 worldScale() const;
    };
    struct Slot {
        int index;
        std::string_view name;
        Bone* bone;
        // What it shows, by its name in the skin; nothing when that is empty.
        std::string_view attachment = {};
        Color color = {};
        // Draws it instead of the skeleton's. Stays until it is taken away.
        Ref<Material> material = {};
    };
    struct Ik {
        std::string_view name;
        // How far the bones follow the target, from 0 to 1.
        float mix;
    };

    // Without data it has no bones, and nothing to show.
    explicit Skeleton(Ref<SkeletonData> data = {});
    Skeleton(Skeleton&&) = default;
    Skeleton& operator=(Skeleton&&) = default;

    const Ref<SkeletonData>& data() const { return data_; }

    // Where the whole skeleton stands in its space; a negative scale mirrors it.
    Vec2 position{0, 0}, scale{1, 1};

    // Parents before their children. They stay where they are in memory for as long as the skeleton does.
    std::vector<Bone>& bones() { return bones_; }
    const std::vector<Bone>& bones() const { return bones_; }
    std::vector<Slot>& slots() { return slots_; }
    const std::vector<Slot>& slots() const { return slots_; }
    // The numbers of the slots, the first one drawn first.
    const std::vector<uint16_t>& order() const { return order_; }
    void order(const std::vector<uint16_t>& order) { order_ = order; }
    std::vector<Ik>& iks() { return iks_; }

    // Null when there is none of that name.
    Bone* FindBone(std::string_view name);
    Slot* FindSlot(std::string_view name);
    Ik* FindIk(std::string_view name);

    // What the slots can show: the default one, until there is another.
    const std::shared_ptr<const Skin>& skin() const { return skin_; }
    void skin(std::shared_ptr<const Skin> skin);
    // What a slot shows, or null.
    const std::shared_ptr<const Attachment>& ShownBy(const Slot& slot) const;

    // Back to how its file has it: all bones, a slot, or everything.
    void RestBones();
    void Rest(Slot& slot);
    void Rest();

    // Works out where all bones are in the world, after their own values were changed.
    void UpdateWorld();

 private:
    void PlaceFrom(size_t bone);
    void Reach(const SkeletonData::Ik& ik, float mix);

    Ref<SkeletonData> data_;
    std::vector<Bone> bones_;
    std::vector<Slot> slots_;
    std::vector<uint16_t> order_;
    std::vector<Ik> iks_;
    // How much further each bone turns to reach something.
    std::vector<float> turns_;
    std::shared_ptr<const Skin> skin_;
};

}  // namespace engine
