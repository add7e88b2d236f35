#include "game/characters/people/animation_event.h"

namespace game::Characters {

COMPONENT(AnimationEvent, "Characters.AnimationEvent");

}  // namespace game::Characters
