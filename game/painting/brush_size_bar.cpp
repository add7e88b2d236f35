#include "game/painting/brush_size_bar.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/slider.h"
#include "game/painting/ui_ext_fun.h"

namespace game {

COMPONENT(BrushSizeBar, "BrushSizeBar");

void BrushSizeBar::OnCreate() {
    slPainterSize = object().NeedBelow<Slider>();
    slPainterSize->value(0.5f);
    slPainterSize->onChange.Add(this, [this](float value) { onChange(value); });
    auto& fingers = PAVEN::MODULE::EventTriggerListener::Get(slPainterSize->object());
    UIExtFun::AddOnPointerDown(fingers, [this] {
        PenScaleMark->active(pixels_ > 0);
        onTouch();
    });
    UIExtFun::AddOnPointerUp(fingers, [this] { PenScaleMark->active(false); });
}

float BrushSizeBar::value() const { return slPainterSize->value(); }

void BrushSizeBar::ShowSize(float pixels) {
    pixels_ = pixels;
    UiRect::Of(*PenScaleMark).size({pixels, pixels});
}

}  // namespace game
