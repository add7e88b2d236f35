// What somebody says when the child comes in: a bubble that is gone again after a while, or as soon as the
// speaker is carried off.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game::Panels {

using namespace engine;

// Grows from its own place. The words go into the text below it.
class Greeting final : public Component {
 public:
    // Which of the game's strings it is.
    std::string key;
    // For so long it can be read, unless the speaker is carried off.
    float seconds = 6;

    FIELDS(key, seconds)

    void OnFirstFrame() override { Start(Speak()); }

 private:
    Routine Speak();
};

}  // namespace game::Panels
