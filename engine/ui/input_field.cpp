/*
 * Lets one field at a time take what is typed. Which one is selected is shared by the whole
 * program; in a frame, that field first adds the new letters and then handles backspace. It works
 * straight on the Text and keeps no copy of its own.
 */
#include "engine/ui/input_field.h"

#include "engine/input/keys.h"
#include "engine/ui/text.h"

namespace engine {

COMPONENT(InputField, "Engine.InputField");

static Ref<InputField> selectedField;

static std::string WithoutLastLetter(std::string text) {
    // In UTF-8, the bytes after a letter's first look like 10xxxxxx. "é" is C3 A9: the loop drops
    // A9, and the line after it C3.
    const auto isInside = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (!text.empty() && isInside(text.back())) text.pop_back();
    if (!text.empty()) text.pop_back();
    return text;
}

const std::string& InputField::text() const { return object().NeedBelow<Text>(Search::InactiveToo).text; }
void InputField::text(std::string text) {
    object().NeedBelow<Text>(Search::InactiveToo).text = std::move(text);
}

void InputField::Select() {
    if (selected()) return;
    // Set before the event, so that listeners already find this field selected.
    selectedField = this;
    onSelect();
}
bool InputField::selected() const { return selectedField == this; }

void InputField::OnPointerClick(PointerEvent&) {
    if (answers()) Select();
}

void InputField::OnFrame() {
    if (!selected()) return;
    if (!Keys::Typed().empty()) text(text() + Keys::Typed());
    if (Keys::Pressed("backspace")) text(WithoutLastLetter(text()));
}

void InputField::OnDisable() {
    Control::OnDisable();
    if (selected()) selectedField = nullptr;
}

}  // namespace engine
