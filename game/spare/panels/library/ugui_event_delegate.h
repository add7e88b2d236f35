// Turns messages about a touch into events that know where on the screen it is.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/message.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

// It hears "OnPress" with whether it is one or a release, "OnDrag", "OnClick" and "OnDoubleClick".
class UGUIEventDelegate final : public Component, public HandlesMessage {
 public:
    using EventParams = Event<UGUIEventDelegate&>;

    EventParams OnTouchBegin, OnTouchEnd, OnMoving, OnDoubleTouch, OnSingleClick;
    // Of the first finger, in screen pixels: where it came down, where it was last, how far it went since the
    // last frame, and how far in all.
    Vec2 PixelTouchBeginPos{0, 0}, PixelLastTouchPos{0, 0}, PixelOffsetPos{0, 0}, PixelTotalOffsetPos{0, 0};

    void OnMessage(std::string_view name, const std::any& record) override;

    void OnPress(bool pressed);
    void OnDrag();
    void OnClick() { OnSingleClick(*this); }
    void OnDoubleClick() { OnDoubleTouch(*this); }
    void RemoveEventFocus() {}

 private:
    // False when no finger is there.
    bool Follow();
};

}  // namespace game::PVLibraryTarnUGUI
