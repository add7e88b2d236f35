#include "game/props/common/cloud.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace game::Common {

COMPONENT(Cloud, "Common.Cloud");

void Cloud::OnFrame() {
    Vec3 place = object().localPosition();
    place.x += speed * Clock::Delta();
    if (place.x > outOfSight) place.x -= 2 * outOfSight;
    object().localPosition(place);
}

}  // namespace game::Common
