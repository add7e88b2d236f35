// Tells of what animations come to: clips call "Callback" on the object that they move, with any word.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace game::Characters {

using namespace engine;

class AnimationEvent final : public Component {
 public:
    Event<const std::string&> onAnimationEvent;

    void Callback(std::string name) { onAnimationEvent(name); }

    FIELDS(Callback)
};

}  // namespace game::Characters
