#include "game/sandbox/light/change_sprite_renderer_light_intensity.h"

namespace game::Sandbox {

COMPONENT(ChangeSpriteRendererLightIntensity, "Sandbox.ChangeSpriteRendererLightIntensity");

}  // namespace game::Sandbox
