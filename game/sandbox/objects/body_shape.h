// Shapes a thing after its picture, so that nobody has to measure: it stands on the picture's lower edge,
// fingers feel all of it, and they and hands hold it by its middle.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the thing's root, beside its SandboxObject. All that is drawn lies below "Main".
class BodyShape final : public Component {
 public:
    // What it looks like. Without it, the pictures that are below "Main" already.
    Ref<Sprite> picture;
    // How large it is drawn.
    float size = 1;
    // A small finger still finds a small thing: no side that it can touch is shorter.
    float leastTouch = 1;

    FIELDS(picture, size, leastTouch)

    void OnCreate() override { Fit(); }

    // Measures again, when the thing has got other pictures.
    void Fit();
    // How far its pictures were moved for it, seen from "Main".
    Vec2 shift() const { return shift_; }

 private:
    Vec2 shift_{0, 0};
};

}  // namespace game::Sandbox
