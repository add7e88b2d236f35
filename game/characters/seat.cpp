/*
 * Registers a component without behaviour, which Playmate looks for under its soles.
 */
#include "game/characters/seat.h"

namespace game::Characters {

COMPONENT(Seat, "Characters.Seat");

}  // namespace game::Characters
