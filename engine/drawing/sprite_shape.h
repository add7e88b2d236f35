// The ways in which a sprite fills a rectangle of any size.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/fields.h"

namespace engine {

class Painter;
class Sprite;

// Plain stretches it. Sliced stretches only what lies within its borders. Tiled repeats it in its own size.
// Filled stretches it and shows only a part, like a bar that grows.
enum class SpriteMode { Plain, Sliced, Tiled, Filled };
ENUM_NAMES(SpriteMode, Plain, Sliced, Tiled, Filled)

// The side from which a bar grows.
enum class FillFrom { Left, Right, Bottom, Top };
ENUM_NAMES(FillFrom, Left, Right, Bottom, Top)

struct SpriteShape {
    // The rectangle, in the object's own coordinates.
    Rect area;
    // How large one of the picture's pixels is there.
    float pixelSize = 1;
    SpriteMode mode = SpriteMode::Plain;
    // For Filled: how much is shown, from 0 to 1.
    FillFrom fillFrom = FillFrom::Left;
    float fillAmount = 1;

    // Draws a sprite in this shape, on an object that stands there.
    void Draw(Painter& painter, const Sprite& sprite, const Affine& placement, Color color) const;
};

}  // namespace engine
