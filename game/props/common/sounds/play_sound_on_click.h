// A tap on the slot beside it makes a sound.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class PlaySoundOnClick final : public Component {
 public:
    std::string soundEventNamePlayOnClick;
    // Without one, "Sounds" above the slot.
    Ref<SceneObject> soundsTF;

    FIELDS(soundEventNamePlayOnClick, soundsTF)

    void OnFirstFrame() override;

 private:
    void Play() const;
};

}  // namespace game
