/*
 * On enabling, calls Check on the generators its parent object yields; without a parent it does
 * nothing.
 */
#include "game/props/common/sounds/audio_deployer.h"

#include "game/props/common/sounds/audio_generator.h"

namespace game {

COMPONENT(AudioDeployer, "AudioDeployer");

void AudioDeployer::OnEnable() {
    if (const SceneObject* parent = object().parent())
        for (AudioGenerator* each : parent->GetAll<AudioGenerator>()) each->Check();
}

}  // namespace game
