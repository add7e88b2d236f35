// What has to be known everywhere before something sounds.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class AudioManager final : public Component {
 public:
    static Ref<AudioManager> instance();

    // While it is false, a page is on its way, and only what belongs to the way itself may sound.
    bool sceneLoadedNCanPlaySound = true;
    // Which song of the music box plays.
    bool isBgm1Playing = false, isBgm2Playing = false;

    FIELDS(sceneLoadedNCanPlaySound, isBgm1Playing, isBgm2Playing)
};

}  // namespace game
