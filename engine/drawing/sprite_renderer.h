// A picture that stands in a scene.
#pragma once

#include "engine/drawing/painter.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"

namespace engine {

class SpriteRenderer final : public Renderer {
 public:
    Ref<Sprite> sprite;

    MORE_FIELDS(Renderer, sprite)

    Rect worldBounds() const override;

 private:
    void Draw(Painter& painter) override;
};

}  // namespace engine
