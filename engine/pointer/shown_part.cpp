#include "engine/pointer/shown_part.h"

namespace engine {

COMPONENT(ShownPart, "Engine.ShownPart");

}  // namespace engine
