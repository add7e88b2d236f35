// A tap on the slot beside it lets a skeleton play once, like a toy that is wound up.
#pragma once

#include <string>

#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game {

using namespace engine;

class PlaySkeletonAnimationOnce final : public Component {
 public:
    Ref<SkeletonPlayer> skeletonAnimation;
    // What it plays, and what it does until then.
    std::string animationName, idleAnimationName;
    // Without one, that on its own object.
    Ref<Sandbox::SandboxSlot> slot;
    // A still picture that is there instead of the skeleton while it is idle.
    Ref<SceneObject> spirteGO;
    bool hideSpineWhenIdle = false;
    std::string soundEventName;
    Ref<SceneObject> soundsTF;
    // Does it start from its pose at rest?
    bool clearTrack = false;
    // Do taps count while it plays?
    bool canPlayWhenPlaying = true;

    FIELDS(skeletonAnimation, animationName, idleAnimationName, slot, spirteGO, hideSpineWhenIdle,
           soundEventName, soundsTF, clearTrack, canPlayWhenPlaying)

    bool isPlaying() const { return isPlaying_; }
    void PlayAni();

    void OnFirstFrame() override;

 private:
    void End();
    void ShowSkeleton(bool shown) const;

    bool isPlaying_ = false;
};

}  // namespace game
