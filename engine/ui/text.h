// A text on a canvas.
#pragma once

#include <string>

#include "engine/drawing/text_lines.h"
#include "engine/ui/graphic.h"

namespace engine {

class Text final : public Graphic {
 public:
    std::string text;
    // Without one it has the package's default font.
    Ref<Font> font;
    // Of its letters, in units of the canvas.
    float size = 40;
    // Where it lies in its rectangle: 0 0 is the bottom left, 1 1 the top right. Its lines go to the same
    // side.
    Vec2 alignment{0.5f, 0.5f};
    // Does a line that would be longer than the rectangle go on below?
    bool wraps = true;
    // From line to line; 1 is the font's own.
    float lineSpacing = 1;

    MORE_FIELDS(Graphic, text, font, size, alignment, wraps, lineSpacing)

    void OnDisable() override { lines_.Forget(); }

 private:
    void Paint(Painter& painter, Color color) override;

    TextLines lines_;
};

}  // namespace engine
