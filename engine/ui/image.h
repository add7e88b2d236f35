// A picture on a canvas.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_shape.h"
#include "engine/ui/graphic.h"

namespace engine {

class Image : public Graphic {
 public:
    // Without one, the rectangle is filled with the colour.
    Ref<Sprite> sprite;
    SpriteMode mode = SpriteMode::Plain;
    // For Filled: how much is shown, from 0 to 1.
    FillFrom fillFrom = FillFrom::Left;
    float fillAmount = 1;

    MORE_FIELDS(Graphic, sprite, mode, fillFrom, fillAmount)

    // Makes the rectangle as large as the sprite.
    void SizeToSprite();

 private:
    void Paint(Painter& painter, Color color) override;
};

}  // namespace engine
