#include "engine/drawing/sorting_group.h"

namespace engine {

COMPONENT(SortingGroup, "Engine.SortingGroup");

}  // namespace engine
