// Buttons whose whole view can be clicked, wherever something is drawn.
#pragma once

#include "engine/ui/graphic.h"
#include "game/frame/views/controller.h"

namespace game::Framework {

// Draws nothing, but fingers feel it.
class EmptyForRaycast final : public Graphic {
 protected:
    void Paint(Painter&, Color) override {}
};

class UIButton : public IController {
 protected:
    void Initialize() override;
};

template <class T>
using UIButtonBase = Controller<T, UIButton>;

}  // namespace game::Framework
