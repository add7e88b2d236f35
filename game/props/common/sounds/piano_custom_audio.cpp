/*
 * Passes a sound name to the PlaySkeletonAnimationOnce beside it, which uses it the next time it
 * plays.
 */
#include "game/props/common/sounds/piano_custom_audio.h"

#include "game/props/common/play_skeleton_animation_once.h"

namespace game {

COMPONENT(PianoCustomAudio, "PianoCustomAudio");

void PianoCustomAudio::soundEventName(std::string_view name) {
    Need<PlaySkeletonAnimationOnce>().soundEventName = name;
}

}  // namespace game
