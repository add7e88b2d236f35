// A switch that a tap turns on and off.
#pragma once

#include "engine/base/event.h"
#include "engine/base/listed.h"
#include "engine/ui/control.h"

namespace engine {

// Of the toggles that name it, at most one is on: turning on another turns it off.
class ToggleGroup final : public Component {};

class Toggle final : public Control, public HandlesClick {
 public:
    // Shown only while it is on.
    Ref<SceneObject> mark;
    // Called with the new state whenever that changes, also by code or by the group.
    Event<bool> onChange;

    // Is it on? In a group, a tap never turns it off.
    bool on() const { return on_; }
    void on(bool on);
    Ref<ToggleGroup> group() const { return group_; }
    void group(Ref<ToggleGroup> group);

    MORE_FIELDS(Control, mark, group, on, onChange)

    void OnFirstFrame() override { ShowMark(); }
    void OnPointerClick(PointerEvent& event) override;

 private:
    void TurnOthersOff();
    void ShowMark();

    Listed<Toggle> listed_{this};
    Ref<ToggleGroup> group_;
    bool on_ = false;
};

}  // namespace engine
