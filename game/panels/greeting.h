// What somebody says when the child comes in: a bubble that is gone again after a while.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game::Panels {

using namespace engine;

// Grows from its own place. The words go into the text below it.
class Greeting final : public Component {
 public:
    std::string english, chinese;
    // For so long it can be read.
    float seconds = 6;

    FIELDS(english, chinese, seconds)

    void OnFirstFrame() override { Start(Speak()); }

 private:
    Routine Speak();
};

}  // namespace game::Panels
