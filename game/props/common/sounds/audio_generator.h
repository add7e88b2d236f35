// Lets a prop tell by a sound what it shows now: each of its children has sounds of its own, which take
// turns.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sound/audio_manager.h"

namespace game {

using namespace engine;

struct CustomList {
    // Names of sounds, and what happens when each has been played; there may be fewer of the latter.
    std::vector<std::string> AudioKeys;
    std::vector<Event<>> AudioActions;

    FIELDS(AudioKeys, AudioActions)
};

class AudioGenerator final : public Component, public ISunAndMoonSounds {
 public:
    // Does it also change how the piano sounds?
    bool isMirror = false;
    // Is it the window, with children called "Sun" and "Moon"?
    bool isSunMoon = false;
    // Are the room's surroundings heard again when it stops?
    bool isMusicBox = false;
    // Without one, that above it.
    Ref<Sandbox::SandboxObject> sandboxObject;
    // Does it wait while the page is on its way, or only until its thing is there? Else it stays silent.
    bool playAfterLoaded = false, dontCheckLoaded = false;
    // One for each child.
    std::vector<CustomList> childrenKeys;

    FIELDS(isMirror, isSunMoon, isMusicBox, sandboxObject, playAfterLoaded, dontCheckLoaded, childrenKeys,
           playSunAndMoonSound, playEnvironmentSound, SetBgm1State, SetBgm2State)

    // Plays the next sound of the child that is shown.
    Routine AudioCheck();
    // The same, in place of one that still waits: when a saved look is restored, only the last one sounds.
    void Check() { Restart(check_, AudioCheck()); }

    void playSunAndMoonSound(bool isPlayNonmutex) override;
    void playEnvironmentSound();
    void SetBgm1State(bool state);
    void SetBgm2State(bool state);

    void OnCreate() override;

 private:
    bool isLoaded() const { return !sandboxObject || sandboxObject->isLoaded(); }
    void PlayNext(int child);

    // The next sound of each child.
    std::vector<int> childIndexes_;
    RoutineHandle check_;
};

}  // namespace game
