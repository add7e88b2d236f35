// What has to be known everywhere before something sounds, and when people say something.
#pragma once

#include <string>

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

class AudioManager final : public Component {
 public:
    static Ref<AudioManager> instance();

    // While it is false, a page is on its way, and only what belongs to the way itself may sound.
    bool sceneLoadedNCanPlaySound = true;
    // Which song of the music box plays.
    bool isBgm1Playing = false, isBgm2Playing = false;

    // Lets somebody speak at an object. playVOFromList: only who has just come out of the list. The others
    // don't speak all the time.
    static void PlayVO(IVoice& generator, const SceneObject* soundTF, bool playVOFromList = true);

    FIELDS(sceneLoadedNCanPlaySound, isBgm1Playing, isBgm2Playing)

    void OnFrame() override;

 private:
    static constexpr float maxVOCount = 8;

    // Seconds until somebody speaks again.
    float coolDownCountVO_ = maxVOCount;
};

}  // namespace game
