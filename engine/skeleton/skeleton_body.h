// Lets a skeleton live on a scene object. An animator or a SkeletonPlayer beside it makes it move, and what
// stands on the object or below it shows it: SkeletonRenderers in the world, a SkeletonImage on a canvas.
#pragma once

#include <string>

#include "engine/animation/clip_target.h"
#include "engine/base/event.h"
#include "engine/base/listed.h"
#include "engine/scene/component.h"
#include "engine/skeleton/skeleton.h"

namespace engine {

class SkeletonBody final : public Component, public ClipTarget {
 public:
    // Whenever it is set, also to the same, the skeleton is built anew and comes to rest.
    const Ref<SkeletonData>& data() const { return skeleton_.data(); }
    void data(Ref<SkeletonData> data);
    // Is there a skeleton?
    bool valid() const { return static_cast<bool>(data()); }

    // What it wears, by a name in its data; the default one when that is empty.
    const std::string& skin() const { return skin_; }
    void skin(const std::string& name);

    // While false, it stays as it is, with all that moves it.
    bool updating = true;

    MORE_FIELDS(Component, data, skin, updating)

    Skeleton& skeleton() { return skeleton_; }
    const Skeleton& skeleton() const { return skeleton_; }
    // How the skeleton's space lies in the world. On a canvas, a unit of it is as large as its pictures.
    Affine placement() const;

    // There is another skeleton now: bones and slots of the old one are gone.
    Event<> onRebuilt;
    // Each frame, when all bones stand in their places. Those that listeners move are placed again.
    Event<> onPosed;

    uint32_t clipsId() const override { return clipsId_; }
    int FindClip(std::string_view name) const override;
    float ClipLength(int clip) const override;
    void BeginPose() override;
    void ApplyClip(int clip, float time, float weight, int next = -1, float nextWeight = 0) override;

    // Places the bones of all. Called by the frame.
    static void PoseAll();

 private:
    void Pose();

    Skeleton skeleton_;
    std::string skin_;
    uint32_t clipsId_ = 0;
    Listed<SkeletonBody> listed_{this};
};

}  // namespace engine
