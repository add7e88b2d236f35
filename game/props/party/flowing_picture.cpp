#include "game/props/party/flowing_picture.h"

#include "engine/base/clock.h"

namespace game {

COMPONENT(FlowingPicture, "FlowingPicture");

void FlowingPicture::OnFrame() {
    Material& material = Need<Renderer>().material();
    way_ += material.GetFloat("_Speed") * Clock::Delta();
    material.Set("_Way", way_);
    constexpr float degreesPerSpot = 20;
    if (thrown) thrown->localRotation(way_ * degreesPerSpot);
}

}  // namespace game
