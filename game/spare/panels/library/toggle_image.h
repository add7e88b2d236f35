// A picture that a tap switches on and off.
#pragma once

#include "engine/base/event.h"
#include "engine/pointer/handlers.h"
#include "engine/ui/image.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

class ToggleImage final : public Image, public HandlesClick {
 public:
    Ref<Sprite> OffSprite, OnSprite;
    // Told whenever it is set, also to what it was.
    Event<bool> OnValueChanged;

    bool IsOn() const { return isOn_; }
    void IsOn(bool on);

    MORE_FIELDS(Image, OffSprite, OnSprite, IsOn)

    void OnPointerClick(PointerEvent&) override { IsOn(!isOn_); }
    void OnEnable() override { ShowState(); }
    void OnFirstFrame() override { ShowState(); }

 private:
    void ShowState() { sprite = isOn_ ? OnSprite : OffSprite; }

    bool isOn_ = false;
};

}  // namespace game::PVLibraryTarnUGUI
