// Passes on the taps on its object.
#pragma once

#include "engine/base/event.h"
#include "engine/pointer/handlers.h"

namespace game::Sandbox {

using namespace engine;

class SandboxClickTrigger final : public Component, public HandlesClick {
 public:
    Event<PointerEvent&> onPointerClick;

    void OnPointerClick(PointerEvent& event) override { onPointerClick(event); }
};

}  // namespace game::Sandbox
