// Lets the skeleton on its object play whenever that appears.
#pragma once

#include <string>

#include "engine/skeleton/skeleton_player.h"

namespace game {

using namespace engine;

class PlaySkeletonAnimationOnEnable final : public Component {
 public:
    // Without one, that on its own object.
    Ref<SkeletonPlayer> skeletonAnimation;
    // What it plays, and what comes after that.
    std::string animationName, IdleAnimation;
    bool isLoop = false;
    // Do the sounds of the generator above it sound, too?
    bool playSound = false;
    // What it wears; as it is when that is empty.
    std::string Skinname;

    FIELDS(skeletonAnimation, animationName, IdleAnimation, isLoop, playSound, Skinname)

    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;

 private:
    void PlaySpineAnimation();

    bool isStarted_ = false;
};

}  // namespace game
