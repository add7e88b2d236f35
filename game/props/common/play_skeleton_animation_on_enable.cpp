/*
 * Plays a skeleton animation when its object is enabled, followed by an idle one if that has a
 * name. The skin is set on each enabling, before anything plays.
 */
#include "game/props/common/play_skeleton_animation_on_enable.h"

#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/props/common/sounds/audio_generator.h"

namespace game {

COMPONENT(PlaySkeletonAnimationOnEnable, "PlaySkeletonAnimationOnEnable");

void PlaySkeletonAnimationOnEnable::OnCreate() {
    if (!skeletonAnimation) skeletonAnimation = object().Get<SkeletonPlayer>();
}

void PlaySkeletonAnimationOnEnable::OnEnable() {
    if (skeletonAnimation && !Skinname.empty())
        skeletonAnimation->object().Need<SkeletonBody>().skin(Skinname);
    // Before the first frame nothing plays here; OnFirstFrame sets the flag and plays, so the
    // first showing doesn't start the animation twice.
    if (isStarted_) PlaySpineAnimation();
}

void PlaySkeletonAnimationOnEnable::OnFirstFrame() {
    isStarted_ = true;
    PlaySpineAnimation();
}

void PlaySkeletonAnimationOnEnable::PlaySpineAnimation() {
    const SceneObject* const above = object().parent();
    if (auto* sounds = playSound && above ? above->Get<AudioGenerator>() : nullptr) sounds->Check();
    // Without a name the skeleton is emptied, and the idle animation doesn't follow either.
    if (animationName.empty()) return skeletonAnimation->Clear();
    skeletonAnimation->Play(animationName, isLoop).onEnd.Add(this, [this] {
        if (running() && !IdleAnimation.empty()) skeletonAnimation->Play(IdleAnimation, true);
    });
}

}  // namespace game
