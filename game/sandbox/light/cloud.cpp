#include "game/sandbox/light/cloud.h"

#include "engine/base/clock.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/light/light_intensity_object.h"
#include "game/sandbox/light/sun_and_moon.h"

namespace game::Sandbox {

COMPONENT(Cloud, "Sandbox.Cloud");

void Cloud::OnFirstFrame() { object().GetOrAdd<LightIntensityObject>(); }

void Cloud::OnFrame() {
    if (GlobalLight::instance()) return;
    Vec3 place = object().localPosition();
    place.x += speed * Clock::Delta();
    if (place.x > outOfSight) place.x -= 2 * outOfSight;
    object().localPosition(place);
}

void Cloud::FollowDaylight() {
    const Color tint = Mix(_darkColor, _brightColor, SunAndMoon::daylight());
    for (SpriteRenderer* sprite : object().GetAllBelow<SpriteRenderer>(Search::InactiveToo))
        sprite->color = {tint.r, tint.g, tint.b, sprite->color.a};
}

}  // namespace game::Sandbox
