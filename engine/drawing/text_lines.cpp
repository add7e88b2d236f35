#include "engine/drawing/text_lines.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/drawing/painter.h"

namespace engine {

namespace {

// No picture of a line is wider, in pixels.
constexpr float widestPicture = 2048;

// May a line end between these two? After a blank, and around Chinese characters; but marks stay with what
// they belong to.
bool MayBreak(char32_t before, char32_t after) {
    constexpr std::u32string_view opening = U"“‘（《「『【", closing = U"”’）》」』】，。、！？；：…,.!?;:)";
    constexpr char32_t firstChinese = 0x2e80;
    if (before == ' ') return after != ' ';
    if (before < firstChinese && after < firstChinese) return false;
    return after != ' ' && opening.find(before) == opening.npos && closing.find(after) == closing.npos;
}

// Takes what stands before the first place where a line may end.
std::string_view TakeWord(std::string_view& text) {
    const std::string_view whole = text;
    for (char32_t before = TakeCharacter(text); !text.empty();) {
        std::string_view rest = text;
        const char32_t after = TakeCharacter(rest);
        if (MayBreak(before, after)) break;
        before = after;
        text = rest;
    }
    return whole.substr(0, whole.size() - text.size());
}

std::string_view WithoutBlanksAtEnd(std::string_view text) {
    return text.substr(0, text.find_last_not_of(" \r") + 1);
}

}  // namespace

void TextLines::Set(const std::string& text, const Ref<Font>& font, float width, float spacing) {
    if (text == text_ && font == wanted_ && width == width_ && spacing == spacing_) return;
    Forget();
    lines_.clear();
    text_ = text;
    wanted_ = font;
    font_ = font ? font : Font::Default();
    width_ = width;
    spacing_ = spacing;
    size_ = {0, 0};
    if (text.empty()) return;
    if (!font_) return LogWarning("\"{}\" can't be shown: there is no font", text);

    std::string_view rest = text;
    for (size_t end = rest.find('\n'); end != rest.npos; end = rest.find('\n')) {
        Break(rest.substr(0, end));
        rest.remove_prefix(end + 1);
    }
    Break(rest);
    for (const Line& line : lines_) size_.x = std::max(size_.x, line.width);
    size_.y = (font_->ascent() + font_->descent()) * (1 + static_cast<float>(lines_.size() - 1) * spacing_);
}

void TextLines::Break(std::string_view paragraph) {
    const auto add = [&](std::string_view line) {
        line = WithoutBlanksAtEnd(line);
        lines_.push_back({std::string(line), font_->Measure(line)});
    };
    if (width_ > 0) {
        size_t length = 0;
        float width = 0;
        for (std::string_view rest = paragraph; !rest.empty();) {
            const std::string_view word = TakeWord(rest);
            if (length > 0 && width + font_->Measure(WithoutBlanksAtEnd(word)) > width_) {
                add(paragraph.substr(0, length));
                paragraph.remove_prefix(length);
                length = 0;
                width = 0;
            }
            length += word.size();
            width += font_->Measure(word);
        }
    }
    add(paragraph);
}

void TextLines::Redraw(Line& line, float letters) {
    if (line.picture) Bury(*line.picture);
    Font::Drawn drawn = font_->Draw(line.text, letters);
    line.picture = Texture::Create(std::move(drawn.picture));
    line.letters = letters;
    line.begin = drawn.begin;
}

void TextLines::Draw(Painter& painter, const Affine& placement, float alignment, Color color) {
    const Rect& view = painter.view();
    const Vec2 zoom = painter.size() / view.size();
    const Affine seen{placement.x * zoom, placement.y * zoom, (placement.origin - view.min) * zoom};
    const float letters = std::max(glm::length(seen.x), glm::length(seen.y));
    if (lines_.empty() || letters < 1) return;

    const bool still = !seen_ || (seen.x == seen_->x && seen.y == seen_->y && seen.origin == seen_->origin);
    seen_ = seen;
    Vec2 at{0, size_.y - font_->ascent()};
    for (Line& line : lines_) {
        at.x = (size_.x - line.width) * alignment;
        const Rect place{at - Vec2(0, font_->descent()), at + Vec2(line.width, font_->ascent())};
        at.y -= (font_->ascent() + font_->descent()) * spacing_;
        if (line.text.empty() || !BoundsOf(CornersOf(place, placement)).Overlaps(view)) continue;

        // Sizes that differ by less can't be told apart.
        const float largest = std::floor(widestPicture / (line.width + 1)),
                    exact = std::min(std::round(letters * 8) / 8, largest);
        if (still || !line.picture) {
            if (line.letters != exact) Redraw(line, exact);
        } else if (line.letters < exact / 1.25f || line.letters > exact * 2) {
            // While it grows or shrinks, it need not be drawn anew in each frame.
            Redraw(line, std::min(exact * 1.5f, largest));
        }

        // From the picture's pixels, counted from the line's begin, to the world.
        Affine onPicture{placement.x / line.letters, placement.y / line.letters,
                         placement.Apply({place.min.x, place.min.y + font_->descent()})};
        // What stands still is sharp when the picture's pixels are those of the screen.
        const float askew =
            glm::length(seen.x - Vec2(line.letters, 0)) + glm::length(seen.y - Vec2(0, line.letters));
        if (still && askew < 0.2f) {
            const Vec2 pixel = glm::round((onPicture.origin - view.min) * zoom);
            onPicture = {{1 / zoom.x, 0}, {0, 1 / zoom.y}, view.min + pixel / zoom};
        }
        painter.Quad(*line.picture, CornersOf({-line.begin, line.picture->size() - line.begin}, onPicture),
                     {{0, 0}, {1, 1}}, color);
    }
}

void TextLines::Forget() {
    for (Line& line : lines_) {
        if (line.picture) Bury(*line.picture);
        line.letters = 0;
    }
}

}  // namespace engine
