// A trampoline: who is on it bounces.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterPlaceTrampoline final : public Component, public ICustomActionAfterPlace {
 public:
    // How high, and for how long.
    float delta = 2, duration = 1;

    FIELDS(delta, duration)

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    // The mat gives way.
    void Bounce(const SandboxSlot& slot) const;
    static std::string TweenId(const SandboxObject& jumper);
};

}  // namespace game::Sandbox
