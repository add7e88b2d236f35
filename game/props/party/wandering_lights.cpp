#include "game/props/party/wandering_lights.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(WanderingLights, "WanderingLights");

void WanderingLights::OnFrame() {
    Material& lights = Need<Renderer>().material();
    way_ += lights.GetFloat("_Speed") * Clock::Delta();
    lights.Set("_Way", way_);
}

}  // namespace game
