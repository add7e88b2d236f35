// Does something when it is tapped.
#pragma once

#include "engine/base/event.h"
#include "engine/ui/control.h"

namespace engine {

class Button final : public Control, public HandlesClick {
 public:
    Event<> onClick;

    MORE_FIELDS(Control, onClick)

    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
