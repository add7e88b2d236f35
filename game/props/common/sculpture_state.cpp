/*
 * Registers the component, whose whole logic is inline in its header.
 */
#include "game/props/common/sculpture_state.h"

namespace game {

COMPONENT(SculptureState, "SculptureState");

}  // namespace game
