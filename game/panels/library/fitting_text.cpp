/*
 * Checks the label once a frame and refits it when its text has changed. Fit first shrinks the
 * letters and, if the smallest are still too large, cuts the text; the result is remembered in
 * shown_, so the component doesn't refit its own cut.
 */
#include "game/panels/library/fitting_text.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/base/utf8.h"
#include "engine/drawing/text_lines.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(FittingText, "FittingText");

void FittingText::OnCreate() { size_ = Need<Text>().size; }

void FittingText::OnLateFrame() {
    auto& label = Need<Text>();
    if (label.text == shown_) return;
    Fit(label);
    shown_ = label.text;
}

void FittingText::Fit(Text& label) const {
    const Vec2 room = label.rect().size();
    TextLines lines;
    const auto fits = [&](const std::string& text) {
        lines.Set(text, label.font, label.wraps ? room.x / label.size : 0, label.lineSpacing);
        const Vec2 needed = lines.size() * label.size;
        return needed.x <= room.x && needed.y <= room.y;
    };

    // Where it could end. There is never room for more letters than that, so they need not be measured.
    const auto most = static_cast<size_t>(5 * room.x * room.y / (smallest * smallest)) + 1;
    std::vector<size_t> ends{0};
    for (std::string_view rest = label.text; !rest.empty() && ends.size() <= most;) {
        TakeCharacter(rest);
        ends.push_back(label.text.size() - rest.size());
    }
    label.text.resize(ends.back());

    // Starts from the first size again, so a short text after a long one gets its large letters
    // back. From 40 down to 30 the sizes are 40, 36, 32.4 and 30.
    label.size = size_;
    while (!fits(label.text) && label.size > smallest) label.size = std::max(label.size * 0.9f, smallest);
    if (fits(label.text)) return;
    const auto cut = [&](size_t end) { return label.text.substr(0, end) + "…"; };
    // A binary search, which works because a longer cut needs no less room. If not even "…" fits,
    // it stands alone.
    const auto tooLong = std::ranges::partition_point(ends, [&](size_t end) { return fits(cut(end)); });
    label.text = cut(tooLong == ends.begin() ? 0 : *std::prev(tooLong));
}

}  // namespace game
