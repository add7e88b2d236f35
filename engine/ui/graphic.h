// What the interface shows: the base of images, texts and all else that fills a rectangle on a canvas.
#pragma once

#include "engine/drawing/renderer.h"
#include "engine/pointer/touchable.h"
#include "engine/ui/ui_rect.h"

namespace engine {

// On a canvas, elements are drawn as they stand in the tree: parents below their children, later ones over
// earlier ones.
class Graphic : public Renderer, public Touchable {
 public:
    Graphic() : Touchable(this) {}

    // Do fingers feel it? It need not be visible: a clear one shields what lies behind.
    bool touchable = true;
    // Multiplies its colour as well. Buttons darken with it while they are held.
    Color tint;

    MORE_FIELDS(Renderer, touchable)

    UiRect& rect() const { return UiRect::Of(object()); }

    Rect worldBounds() const override { return BoundsOf(rect().corners()); }
    const Camera* camera() const override;
    bool TouchedAt(Vec2 point) const override;

 protected:
    // Draws it in that colour: its own, as far as the groups above let it be seen.
    virtual void Paint(Painter& painter, Color color) = 0;
    // Makes the rectangle as large as a picture; it no longer grows with its parent.
    void SizeTo(Vec2 picture);

 private:
    void Draw(Painter& painter) final;
};

}  // namespace engine
