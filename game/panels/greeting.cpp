/*
 * Plays one bubble from start to end in a single routine: it puts in the words, grows after half a
 * second, waits until the time is up or the speaker has moved, then shrinks and switches its
 * object off.
 */
#include "game/panels/greeting.h"

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/data/config_table.h"

namespace game::Panels {

// So far the speaker moves on its place, when it hops or is tapped.
static constexpr float onItsPlace = 0.2f;

COMPONENT(Greeting, "Panels.Greeting");

Routine Greeting::Speak() {
    if (const auto words = StringsByte::Instance()->Tem(key)) object().NeedBelow<Text>().text = words->text;
    // Taken before the scale becomes 0, since this is the size to grow back to.
    const Vec2 size = object().localScale();
    object().localScale({0, 0});
    co_await Seconds(0.5);
    co_await ScaleTo(object(), size, 0.4f).Ease(Ease::OutBack);
    // Time and place are taken once the bubble has grown: with 6 seconds it shrinks about 6.9
    // after the start. A hop of 0.15 is ignored, a move of 0.3 ends it.
    const auto isOver = [&, end = Clock::Now() + seconds, place = Vec2(object().worldPosition())] {
        return Clock::Now() >= end || glm::distance(Vec2(object().worldPosition()), place) > onItsPlace;
    };
    co_await Until(isOver);
    co_await ScaleTo(object(), {0, 0}, 0.2f);
    object().active(false);
}

}  // namespace game::Panels
