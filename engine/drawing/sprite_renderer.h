// A picture that stands in a scene.
#pragma once

#include <optional>

#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_shape.h"

namespace engine {

class SpriteRenderer final : public Renderer {
 public:
    Ref<Sprite> sprite;

    // How it fills its size, in world units before any scale. That is the sprite's own, until another one is
    // set; then it stays, whatever the sprite.
    SpriteMode mode = SpriteMode::Plain;
    Vec2 size() const;
    void size(Vec2 size) { size_ = size; }
    // For Filled: how much is shown, from 0 to 1.
    FillFrom fillFrom = FillFrom::Left;
    float fillAmount = 1;

    MORE_FIELDS(Renderer, sprite, mode, size, fillFrom, fillAmount)

    Rect worldBounds() const override;

 private:
    void Draw(Painter& painter) override;
    // The rectangle that the uncut picture fills, around the object's place.
    Rect area() const;

    std::optional<Vec2> size_;
};

}  // namespace engine
