// A line that the player writes.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/ui/control.h"

namespace engine {

// A tap selects it, and from then on letters and backspace change it, until another one is selected. The Text
// on its object or below it shows what it says.
class InputField final : public Control, public HandlesClick {
 public:
    Event<> onSelect;

    const std::string& text() const;
    void text(std::string text);

    MORE_FIELDS(Control, onSelect, text)

    void Select();
    bool selected() const;

    void OnPointerClick(PointerEvent& event) override;
    void OnFrame() override;
    void OnDisable() override;
};

}  // namespace engine
