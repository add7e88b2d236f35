// The lines of a text, as texts in the world and on canvases show them.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/font.h"
#include "engine/drawing/texture.h"

namespace engine {

class Painter;

// All lengths are in letters of size 1. Each line is drawn once, for the size at which it is seen, and then
// only shown: its picture is never much larger than its place on the screen.
class TextLines {
 public:
    TextLines() = default;
    TextLines(const TextLines&) = delete;
    TextLines& operator=(const TextLines&) = delete;
    ~TextLines() { Forget(); }

    // Takes over a text, which may be the same as before. Its own line breaks count, and a line that would be
    // longer than `width` goes on below; 0 lets it be as long as it is. Without a font it has the default
    // one.
    void Set(const std::string& text, const Ref<Font>& font, float width, float spacing);

    Vec2 size() const { return size_; }

    // Draws them where the placement puts letters of size 1. The bottom left of them all is its origin. Short
    // lines go to the left (0), to the right (1) or between.
    void Draw(Painter& painter, const Affine& placement, float alignment, Color color);

    // Frees the memory of the pictures, until they are drawn again.
    void Forget();

 private:
    struct Line {
        std::string text;
        float width;

        // Its picture: the size of its letters in pixels, and where in it the line begins.
        Ref<Texture> picture = nullptr;
        float letters = 0;
        Vec2 begin{0, 0};
    };

    void Break(std::string_view paragraph);
    void Redraw(Line& line, float letters);

    std::string text_;
    Ref<Font> wanted_, font_;
    float width_ = 0, spacing_ = 1;

    std::vector<Line> lines_;
    Vec2 size_{0, 0};
    // Where it was on the screen when it was last drawn.
    std::optional<Affine> seen_;
};

}  // namespace engine
