// What has to be known everywhere before something sounds, and when people say something.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"

namespace engine {
class SceneObject;
}

namespace game {

using namespace engine;

// Somebody who can speak.
class IVoice {
 public:
    virtual ~IVoice() = default;
    // What they say, as the name of a sound; empty when they are silent.
    virtual std::string RoleAudio() const = 0;
    // Have they just come out of the list of people? That is asked only once.
    virtual bool TakeIsFromList() = 0;
};

// The window of the bedroom, which tells what is heard through it.
class ISunAndMoonSounds {
 public:
    virtual ~ISunAndMoonSounds() = default;
    // isPlayNonmutex: only what is not heard already.
    virtual void playSunAndMoonSound(bool isPlayNonmutex) = 0;
};

// A place where surroundings are heard.
class IEnvironmentSounds {
 public:
    virtual ~IEnvironmentSounds() = default;
    // Do they sound alike by day and by night?
    virtual bool isNormal() const = 0;
    virtual const std::string& soundEventName() const = 0;
    virtual const SceneObject& place() const = 0;
};

class IPianoSound {
 public:
    virtual ~IPianoSound() = default;
    virtual void soundEventName(std::string_view name) = 0;
};

class AudioManager final : public Component {
 public:
    static Ref<AudioManager> instance();

    // While it is false, a page is on its way, and only what belongs to the way itself may sound.
    bool sceneLoadedNCanPlaySound = true;
    // Which song of the music box plays.
    bool isBgm1Playing = false, isBgm2Playing = false;
    void ResetBgm() { isBgm1Playing = isBgm2Playing = false; }
    // What the pet room's mirror played last, which changes how the piano sounds.
    int P006BGMIndex = 0;
    Ref<IPianoSound> pianoPlaySkeletonAnim;
    void CheckPianoSound();
    // Those of the page that is shown.
    Ref<ISunAndMoonSounds> sunAndMoonAudio;
    Ref<IEnvironmentSounds> environmentSounds, environmentSounds2;
    // Seconds between two times that somebody speaks.
    float maxVOCount = 8;

    // Lets somebody speak at an object. playVOFromList: only who has just come out of the list. The others
    // don't speak all the time.
    static void PlayVO(IVoice& generator, const SceneObject* soundTF, bool playVOFromList = true);

    FIELDS(sceneLoadedNCanPlaySound, isBgm1Playing, isBgm2Playing, P006BGMIndex, maxVOCount)

    void OnCreate() override { coolDownCountVO_ = maxVOCount; }
    void OnFrame() override;

 private:
    // Seconds until somebody speaks again.
    float coolDownCountVO_ = 0;
};

}  // namespace game
