/*
 * Adds an EmptyForRaycast to the button's view on initializing, so that fingers feel it.
 */
#include "game/frame/buttons/ui_button_base.h"

#include "engine/scene/scene_object.h"

namespace game::Framework {

COMPONENT(EmptyForRaycast, "Framework.EmptyForRaycast");

void UIButton::Initialize() { target()->Add<EmptyForRaycast>(); }

}  // namespace game::Framework
