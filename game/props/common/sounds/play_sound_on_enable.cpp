/*
 * Plays one sound when its object is enabled and another when it is disabled, each in a routine
 * that may wait first. Both use the same handle, so the later one replaces one that still waits.
 */
#include "game/props/common/sounds/play_sound_on_enable.h"

#include "game/sound/audio_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PlaySoundOnEnable, "PlaySoundOnEnable");

void PlaySoundOnEnable::OnEnable() {
    if (soundEventNamePlayOnEnable.empty()) return;
    // The thing plays it: it still does when this has gone again.
    Component& player = SandboxObject && !noSandboxObj ? static_cast<Component&>(*SandboxObject) : *this;
    player.Restart(waiting_, Play(soundEventNamePlayOnEnable, delayTime));
}

void PlaySoundOnEnable::OnDisable() {
    if (noSandboxObj || !SandboxObject || soundEventNamePlayOnDisable.empty()) return;
    // The closing sound needs the thing to carry it, so it is left out when that is hidden, too.
    if (SandboxObject->object().activeInScene())
        SandboxObject->Restart(waiting_, Play(soundEventNamePlayOnDisable, 0));
}

Routine PlaySoundOnEnable::Play(std::string name, float delay) {
    if (delay > 0) co_await Seconds(delay);
    if (playAfterLoaded) {
        co_await Until([] { return AudioManager::instance()->sceneLoadedNCanPlaySound; });
    } else if (SandboxObject && !SandboxObject->isLoaded()) {
        // Asked only after the delay, so a thing that has loaded in the meantime still sounds.
        co_return;
    }
    SoundManager::PlaySound(name, soundsTF.get());
}

}  // namespace game
