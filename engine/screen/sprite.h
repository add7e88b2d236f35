// A picture that stands in a scene.
#pragma once

#include "engine/motion/fadable.h"
#include "engine/scene/component.h"
#include "engine/screen/drawn.h"
#include "engine/screen/texture.h"

namespace engine {

class Painter;

class Sprite final : public Component, public Drawn, public Fadable {
 public:
    // Its middle lies on the object's place, 100 pixels to a unit.
    Ref<Texture> texture;
    // Multiplies the picture's own colours.
    Color color;
    // A greater one lies over the others. Those of one order go by their z, then by their place in the tree.
    int order = 0;

    FIELDS(texture, color, order)

    float alpha() const override { return color.a; }
    void alpha(float alpha) override { color.a = alpha; }
    Rect worldBounds() const override;
    void Draw(Painter& painter) const;

 private:
    // Bottom left, top left, top right, bottom right.
    std::array<Vec2, 4> Corners() const;
};

}  // namespace engine
