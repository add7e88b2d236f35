// A text that stands in a scene.
#pragma once

#include <string>

#include "engine/drawing/renderer.h"
#include "engine/drawing/text_lines.h"

namespace engine {

class TextRenderer final : public Renderer {
 public:
    std::string text;
    // Without one it has the package's default font.
    Ref<Font> font;
    // Of its letters, in picture pixels.
    float size = 60;
    // What of the text lies on the object's place: 0 0 is its bottom left, 1 1 its top right. Its lines go to
    // the same side.
    Vec2 alignment{0.5f, 0.5f};
    // In picture pixels: a line that would be longer goes on below. 0 lets it be as long as it is.
    float wrapWidth = 0;
    // From line to line; 1 is the font's own.
    float lineSpacing = 1;

    MORE_FIELDS(Renderer, text, font, size, alignment, wrapWidth, lineSpacing)

    Rect worldBounds() const override;

    void OnDisable() override { lines_.Forget(); }

 private:
    void Draw(Painter& painter) override;
    // How letters of size 1 lie in the world.
    Affine Place() const;

    mutable TextLines lines_;
};

}  // namespace engine
