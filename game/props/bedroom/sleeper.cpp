#include "game/props/bedroom/sleeper.h"

#include "game/sandbox/toy.h"

namespace game::Bedroom {

COMPONENT(Sleeper, "Bedroom.Sleeper");

void Sleeper::OnPointerDown(PointerEvent& event) {
    closedEyes->active(false);
    enabled(false);
    auto& toy = *object().Get<Sandbox::Toy>();
    toy.enabled(true);
    toy.OnPointerDown(event);
}

}  // namespace game::Bedroom
