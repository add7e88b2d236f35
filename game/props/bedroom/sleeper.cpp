#include "game/props/bedroom/sleeper.h"

#include "game/sandbox/toy.h"

namespace bedroom {

COMPONENT(Sleeper, "Bedroom.Sleeper");

void Sleeper::OnPointerDown(PointerEvent& event) {
    closedEyes->active(false);
    enabled(false);
    auto& toy = *object().Get<sandbox::Toy>();
    toy.enabled(true);
    toy.OnPointerDown(event);
}

}  // namespace bedroom
