// Lets a scene feel fingers. Without one, or while it is switched off, nothing hears of them.
#pragma once

#include "engine/scene/component.h"

namespace engine {

class InputModule;

class EventSystem final : public Component {
 public:
    // The one that is on; null when there is none.
    static EventSystem* Current();

    // Does this finger touch an element of the interface? Right from the start of the frame on.
    static bool PointerOverUi(int finger);

    // Hands out the events of the frame. Called once a frame.
    static void Dispatch();

    // Takes a standard input module when none sits beside it.
    void OnEnable() override;
    // Ends all presses and drags first, without clicks.
    void OnDisable() override;

 private:
    // The first beside it that is on.
    InputModule* module() const;
};

}  // namespace engine
