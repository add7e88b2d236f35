/*
 * Names SortingLayerExposed as a component, with its namespace in front.
 */
#include "game/spare/foundation/inspector_samples.h"

#include "game/spare/foundation/inspector_attributes.h"

namespace game::TarnToolKit {

COMPONENT(SortingLayerExposed, "TarnToolKit.SortingLayerExposed");

}  // namespace game::TarnToolKit
