/*
 * Plays an animation once per accepted tap and then falls back to an idle one, or to an empty
 * skeleton. PlayAni and End are a pair: the first sets isPlaying_ and shows the skeleton, the
 * second undoes both when the animation ends.
 */
#include "game/props/common/play_skeleton_animation_once.h"

#include "engine/skeleton/skeleton_renderer.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PlaySkeletonAnimationOnce, "PlaySkeletonAnimationOnce");

void PlaySkeletonAnimationOnce::OnFirstFrame() {
    if (!slot) slot = object().Get<Sandbox::SandboxSlot>();
    if (slot) slot->onClick().Add(this, [this] { PlayAni(); });
}

void PlaySkeletonAnimationOnce::PlayAni() {
    // This returns before isPlaying_ is set, since nothing would follow that calls End to reset
    // it.
    if (animationName.empty()) return skeletonAnimation->Clear();
    if (isPlaying_ && !canPlayWhenPlaying) return;
    isPlaying_ = true;
    if (clearTrack) skeletonAnimation->Clear();
    ShowSkeleton(true);
    skeletonAnimation->Play(animationName).onEnd.Add(this, [this] { End(); });
    if (!soundEventName.empty()) SoundManager::PlaySound(soundEventName, soundsTF.get());
}

void PlaySkeletonAnimationOnce::End() {
    isPlaying_ = false;
    if (idleAnimationName.empty()) {
        skeletonAnimation->Clear();
    } else {
        skeletonAnimation->Play(idleAnimationName, true);
    }
    ShowSkeleton(false);
}

void PlaySkeletonAnimationOnce::ShowSkeleton(bool shown) const {
    if (!hideSpineWhenIdle) return;
    for (SkeletonRenderer* renderer : object().GetAll<SkeletonRenderer>()) renderer->enabled(shown);
    // The still picture is the opposite of the renderers: hidden while they are shown, shown while
    // they are hidden.
    if (spirteGO) spirteGO->active(!shown);
}

}  // namespace game
