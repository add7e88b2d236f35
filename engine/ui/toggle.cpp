#include "engine/ui/toggle.h"

#include <utility>
#include <vector>

namespace engine {

COMPONENT(ToggleGroup, "Engine.ToggleGroup");
COMPONENT(Toggle, "Engine.Toggle");

void Toggle::on(bool on) {
    if (on == on_) return;
    on_ = on;
    ShowMark();
    if (on) TurnOthersOff();
    onChange(on);
}

void Toggle::group(Ref<ToggleGroup> group) {
    group_ = std::move(group);
    if (on_) TurnOthersOff();
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (answers()) on(group_ || !on_);
}

void Toggle::TurnOthersOff() {
    if (!group_) return;
    for (Toggle* other : std::vector(Listed<Toggle>::all()))
        if (other != this && other->group_ == group_ && !other->leaving()) other->on(false);
}

void Toggle::ShowMark() {
    if (mark) mark->active(on_);
}

}  // namespace engine
