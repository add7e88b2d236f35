#include "game/props/pet_room/soft_stick.h"

#include "engine/drawing/mesh_renderer.h"

namespace game::Sandbox {

COMPONENT(SoftStick, "SoftStick");

void SoftStick::OnCreate() {
    SpringStick::OnCreate();
    if (sprite) Need<MeshRenderer>().material().Set("_MainTex", sprite->texture);
}

void SoftStick::OnFrame() {
    if (isForceStopSpring) return;
    velocityAtBottomPoint = Limited({0, velocityAtBottomPoint.y});
    Spring(velocityAtBottomPoint);
}

void SoftStick::ForceStopSpring() {
    SpringStick::ForceStopSpring();
    velocityAtBottomPoint = {0, 0};
}

}  // namespace game::Sandbox
