#include "game/props/garden/sculpture_state.h"

namespace game {

COMPONENT(SculptureState, "SculptureState");

}  // namespace game
