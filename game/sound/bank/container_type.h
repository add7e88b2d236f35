// What a node of the sound bank's tree is.
#pragma once

#include "engine/scene/fields.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

enum class ContainerType {
    Root,
    // Groups that only pass on volume, limits and the like. They play nothing themselves.
    ActorMixer,
    SwitchContainer,
    // Groups that play one of their children, one after the other, or all at once.
    RandomContainer,
    SequenceContainer,
    BlendContainer,
    // One sound each: an effect, a voice, silence, or music.
    SoundSFX,
    SoundVoice,
    SoundEmpty,
    BGM,
    // A clip in the view that an authoring tool has of a container.
    AudioClipContainer
};
ENUM_NAMES(ContainerType, Root, ActorMixer, SwitchContainer, RandomContainer, SequenceContainer,
           BlendContainer, SoundSFX, SoundVoice, SoundEmpty, BGM, AudioClipContainer)

}  // namespace game::PVLibraryTarnSound
