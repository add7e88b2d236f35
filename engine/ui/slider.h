// A bar whose value a finger sets by where it touches it.
#pragma once

#include "engine/base/event.h"
#include "engine/ui/control.h"
#include "engine/ui/ui_rect.h"

namespace engine {

// Goes from the left end of its rectangle to the right one. Turn the object for another direction.
class Slider final : public Control, public HandlesDrag {
 public:
    // Directly below it: what fills the bar up to the value, and what stands there.
    Ref<UiRect> fill, handle;
    // Called with the new value whenever that changes, also by code.
    Event<float> onChange;

    // From 0 to 1.
    float value() const { return value_; }
    void value(float value);

    MORE_FIELDS(Control, fill, handle, value, onChange)

    void OnFirstFrame() override { ShowValue(); }
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

 private:
    void ShowValue();

    float value_ = 0;
};

}  // namespace engine
