#include "game/props/party/wandering_lights.h"

#include "engine/base/clock.h"

namespace game {

COMPONENT(WanderingLights, "WanderingLights");

void WanderingLights::OnFrame() {
    Material& lights = Need<Renderer>().material();
    way_ += lights.GetFloat("_Speed") * Clock::Delta();
    lights.Set("_Way", way_);
    constexpr float degreesPerSpot = 20;
    if (thrown) thrown->localRotation(way_ * degreesPerSpot);
}

}  // namespace game
