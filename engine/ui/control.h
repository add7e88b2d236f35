// What buttons, toggles and sliders have in common.
#pragma once

#include "engine/base/math.h"
#include "engine/pointer/handlers.h"
#include "engine/scene/component.h"

namespace engine {

// Feels fingers through the graphics on its object and below it, as long as no CanvasGroup forbids it to
// answer.
class Control : public Component, public HandlesDown, public HandlesUp {
 public:
    // Multiplies the colour of the graphic beside it while a finger holds it.
    Color pressedTint{0.8f, 0.8f, 0.8f, 1};

    FIELDS(pressedTint)

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override { Tint({}); }
    void OnDisable() override { Tint({}); }

 protected:
    bool answers() const;

 private:
    void Tint(Color tint);
};

}  // namespace engine
