/*
 * Hooks the neighbouring field's select event in the first frame and blanks the text each time.
 */
#include "game/spare/panels/shell/focus_input_fields.h"

namespace game::Shell {

COMPONENT(FocusInputFields, "FocusInputFields");

void FocusInputFields::OnFirstFrame() {
    inputField = Need<InputField>();
    inputField->onSelect.Add(this, [this] { inputField->text(""); });
}

}  // namespace game::Shell
