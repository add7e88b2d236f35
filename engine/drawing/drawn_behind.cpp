#include "engine/drawing/drawn_behind.h"

namespace engine {

COMPONENT(DrawnBehind, "Engine.DrawnBehind");
COMPONENT(DrawnApart, "Engine.DrawnApart");

}  // namespace engine
