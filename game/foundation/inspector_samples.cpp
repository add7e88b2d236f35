/*
 * Makes SortingLayerExposed known to the engine under its full name.
 */
#include "game/foundation/inspector_samples.h"

#include "game/foundation/inspector_attributes.h"

namespace game::TarnToolKit {

COMPONENT(SortingLayerExposed, "TarnToolKit.SortingLayerExposed");

}  // namespace game::TarnToolKit
