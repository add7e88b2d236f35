/*
 * Plays a sound for the first active child of its object. Check starts AudioCheck, which may wait
 * for loading and then gives the child's index to PlayNext; that goes through the child's keys in
 * turn and runs the action that belongs to the key. AudioManager is the shared state: through it a
 * mirror reaches the piano, and a music box that stops brings back the surroundings or the
 * window's sounds.
 */
#include "game/props/common/sounds/audio_generator.h"

#include "engine/base/log.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(AudioGenerator, "AudioGenerator");

void AudioGenerator::OnCreate() {
    if (!sandboxObject) sandboxObject = object().GetAbove<Sandbox::SandboxObject>();
    if (isSunMoon) AudioManager::instance()->sunAndMoonAudio = this;
}

Routine AudioGenerator::AudioCheck() {
    const auto canSound = [] { return AudioManager::instance()->sceneLoadedNCanPlaySound; };
    // dontCheckLoaded is asked first and wins when both flags are set: then only the thing counts,
    // not the page.
    if (dontCheckLoaded) {
        while (!isLoaded()) co_await NextFrame();
    } else if (playAfterLoaded) {
        while (!isLoaded() || !canSound()) co_await NextFrame();
    } else if (!isLoaded() || !canSound()) {
        co_return;
    }
    // The child is looked up after the waiting, so what is shown by then is what sounds.
    for (int i = 0; i < object().childCount(); i++) {
        if (object().child(i)->active()) co_return PlayNext(i);
    }
}

void AudioGenerator::PlayNext(int child) {
    const auto number = static_cast<size_t>(child);
    if (number >= childrenKeys.size() || childrenKeys[number].AudioKeys.empty()) return;
    // New counters start at 0, and those already there keep their turn.
    childIndexes_.resize(childrenKeys.size());
    const CustomList& list = childrenKeys[number];
    int& next = childIndexes_[number];
    const int played = next;
    // With three keys the turns go 0, 1, 2 and then 0 again.
    next = (next + 1) % static_cast<int>(list.AudioKeys.size());

    const std::string& key = list.AudioKeys[static_cast<size_t>(played)];
    SoundManager::PlaySound(key, sandboxObject ? &sandboxObject->soundTransform() : &object());
    const Ref<AudioManager> manager = AudioManager::instance();
    if (isMirror && manager->pianoPlaySkeletonAnim) {
        // Child 0 hands over the number of the key just played, say 2 for its third, and child 1
        // hands over -1; further children leave the old number.
        if (child <= 1) manager->P006BGMIndex = child == 1 ? -1 : played;
        manager->CheckPianoSound();
    }
    if (static_cast<size_t>(played) < list.AudioActions.size())
        list.AudioActions[static_cast<size_t>(played)]();
    Log("[PlaySound] Click {}", key);

    const bool hasStopped = isMusicBox && key.find("Stop") != key.npos;
    // The key's action has been called by now, so a bgm flag that it sets already counts here.
    if (!hasStopped || manager->isBgm1Playing || manager->isBgm2Playing) return;
    if (manager->sunAndMoonAudio) manager->sunAndMoonAudio->playSunAndMoonSound(true);
    playEnvironmentSound();
}

void AudioGenerator::playSunAndMoonSound(bool isPlayNonmutex) {
    const Ref<AudioManager> manager = AudioManager::instance();
    // This goes on only when the first place is not normal, while playEnvironmentSound needs a
    // normal one; so of the two calls at the end of PlayNext at most one makes a sound.
    if (!manager->environmentSounds || manager->environmentSounds->isNormal()) return;
    const auto shows = [&](std::string_view name) {
        const SceneObject* child = object().FindPath(name);
        return child && child->active();
    };
    const bool isDay = shows("Sun");
    // Sun wins when both are shown; with neither there is silence.
    if (!isDay && !shows("Moon")) return;
    const auto play = [&](const Ref<IEnvironmentSounds>& place, std::string_view nonmutex,
                          std::string_view name) {
        if (place) SoundManager::PlaySound(isPlayNonmutex ? nonmutex : name, &place->place());
    };
    if (isDay) {
        play(manager->environmentSounds, "P003BedRoom_sun_nonmutex", "P003BedRoom_Sun_01");
        play(manager->environmentSounds2, "P003BedRoom_sun_nonmutex2", "P003BedRoom_Sun_02");
    } else {
        play(manager->environmentSounds, "P003BedRoom_moon_nonmutex", "P003BedRoom_Moon_01");
        play(manager->environmentSounds2, "P003BedRoom_moon_nonmutex2", "P003BedRoom_Moon_02");
    }
}

void AudioGenerator::playEnvironmentSound() {
    const Ref<IEnvironmentSounds> sounds = AudioManager::instance()->environmentSounds;
    if (sounds && sounds->isNormal()) SoundManager::PlaySound(sounds->soundEventName(), &sounds->place());
}

void AudioGenerator::SetBgm1State(bool state) { AudioManager::instance()->isBgm1Playing = state; }
void AudioGenerator::SetBgm2State(bool state) { AudioManager::instance()->isBgm2Playing = state; }

}  // namespace game
