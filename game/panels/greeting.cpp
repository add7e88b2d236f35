#include "game/panels/greeting.h"

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/data/config_table.h"

namespace game::Panels {

COMPONENT(Greeting, "Panels.Greeting");

Routine Greeting::Speak() {
    if (const auto words = StringsByte::Instance()->Tem(key)) object().GetBelow<Text>()->text = words->text;
    const Vec2 size = object().localScale();
    object().localScale({0, 0});
    co_await Seconds(0.5);
    co_await ScaleTo(object(), size, 0.4f).Ease(Ease::OutBack);
    co_await Seconds(seconds);
    co_await ScaleTo(object(), {0, 0}, 0.2f);
    object().active(false);
}

}  // namespace game::Panels
