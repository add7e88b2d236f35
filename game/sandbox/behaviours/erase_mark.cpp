/*
 * Makes the mark known as a component under its saved name.
 */
#include "game/sandbox/behaviours/erase_mark.h"

namespace game::Sandbox {

COMPONENT(EraseMark, "Sandbox.EraseMark");

}  // namespace game::Sandbox
