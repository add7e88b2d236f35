/*
 * Shows a text as separate letters set along an arc. In each late frame OnLateFrame reads the Text
 * beside it anew and finds the middle of each character on the straight line, and Place turns that
 * distance into an angle. The letters are kept in letters_ by index and used again.
 */
#include "game/spare/foundation/circle_text_mesh_pro_ui.h"

#include <cmath>

#include <glm/trigonometric.hpp>

#include "engine/base/utf8.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(CircleTextMeshProUI, "CircleTextMeshProUI");

void CircleTextMeshProUI::OnLateFrame() {
    auto* whole = object().Get<Text>();
    if (!whole) return;
    const Ref<Font> font = whole->font ? whole->font : Font::Default();
    const bool bends = radius != 0 && font;
    whole->enabled(!bends);

    size_t count = 0;
    if (bends) {
        const Rect area = whole->rect().rect();
        const std::string_view text = whole->text;
        const float width = font->Measure(text) * whole->size;
        float left = area.min.x + (area.size().x - width) * whole->alignment.x;
        for (std::string_view rest = text; !rest.empty(); count++) {
            const std::string_view before = rest;
            TakeCharacter(rest);
            // A character is as wide as what the rest of the line loses without it, so the widths
            // add up to the whole line.
            const float right = left + (font->Measure(before) - font->Measure(rest)) * whole->size;
            Place(count, *whole, before.substr(0, before.size() - rest.size()), (left + right) / 2);
            left = right;
        }
    }
    // With the line straight, count is 0 and all the letters go.
    for (size_t i = count; i < letters_.size(); i++)
        if (letters_[i]) Destroy(&letters_[i]->object());
    letters_.resize(count);
}

void CircleTextMeshProUI::Place(size_t number, const Text& whole, std::string_view letter, float x) {
    // The numbers come in rising order from 0, so a new one is just one past the end.
    if (number == letters_.size()) letters_.emplace_back();
    Ref<Text>& shown = letters_[number];
    if (!shown) shown = SceneObject::Create("Letter", &object())->Add<Text>();
    shown->text = letter;
    shown->font = whole.font ? whole.font : Font::Default();
    shown->size = whole.size;
    shown->color = whole.color;
    shown->touchable = false;
    shown->wraps = false;

    // Arc length over radius is the angle in radians, and the caller rules out a radius of 0. With
    // radius 100, x 50 and spaceCoff 1 it is 0.5: about 47.9 across, 12.2 down, turned by -28.6
    // degrees.
    const float round = static_cast<float>(radius), turn = x * spaceCoff / round;
    const Rect area = whole.rect().rect();
    const float line = (shown->font->ascent() + shown->font->descent()) * whole.size;
    const float height = area.min.y + (area.size().y - line) * whole.alignment.y + line / 2;
    shown->object().localPosition(Vec2(round * std::sin(turn), height + round * (std::cos(turn) - 1)));
    shown->object().localRotation(-glm::degrees(turn));
}

}  // namespace game
