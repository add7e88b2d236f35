// Sets how large the brush is. While a finger is on it, a ring over the dress shows the size.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Slider;
}

namespace game {

using namespace engine;

class BrushSizeBar final : public Component {
 public:
    Ref<SceneObject> PenScaleMark;
    FIELDS(PenScaleMark)

    // A finger came down on it.
    Event<> onTouch;
    // Told of each change, from 0 to 1.
    Event<float> onChange;

    float value() const;
    // How large the ring is, in pixels of the interface; 0 for a pen that has no size.
    void ShowSize(float pixels);

    void OnCreate() override;

 private:
    Ref<Slider> slPainterSize;
    float pixels_ = 0;
};

}  // namespace game
