#include "engine/ui/slider.h"

#include <algorithm>

namespace engine {

COMPONENT(Slider, "Engine.Slider");

void Slider::value(float value) {
    value = std::clamp(value, 0.0f, 1.0f);
    if (value == value_) return;
    value_ = value;
    ShowValue();
    onChange(value);
}

void Slider::OnPointerDown(PointerEvent& event) {
    Control::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
    const UiRect& bar = UiRect::Of(object());
    if (answers()) value((bar.FromScreen(event.position).x - bar.rect().min.x) / bar.width());
}

void Slider::ShowValue() {
    if (fill) fill->anchorMax({value_, fill->anchorMax().y});
    if (!handle) return;
    handle->anchorMin({value_, handle->anchorMin().y});
    handle->anchorMax({value_, handle->anchorMax().y});
}

}  // namespace engine
