/*
 * Sorts messages by name into four handlers, which raise events that pass this component along.
 * Press and drag copy the first finger's data into the public positions before their event goes
 * out, so listeners can read them at once. A click leaves the positions as they are.
 */
#include "game/spare/panels/library/ugui_event_delegate.h"

#include "engine/input/fingers.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(UGUIEventDelegate, "PVLibraryTarnUGUI.UGUIEventDelegate");

void UGUIEventDelegate::OnMessage(std::string_view name, const std::any& record) {
    if (name == "OnPress") {
        // The pointer form of any_cast gives null for another type, so such a record is ignored
        // instead of throwing.
        if (const bool* pressed = std::any_cast<bool>(&record)) OnPress(*pressed);
    } else if (name == "OnDrag") {
        OnDrag();
    } else if (name == "OnClick") {
        OnClick();
    } else if (name == "OnDoubleClick") {
        OnDoubleClick();
    }
}

void UGUIEventDelegate::OnPress(bool pressed) {
    if (!pressed) {
        if (Follow()) OnTouchEnd(*this);
    } else if (const Finger* finger = Fingers::First()) {
        PixelTouchBeginPos = PixelLastTouchPos = finger->position;
        OnTouchBegin(*this);
    }
}

void UGUIEventDelegate::OnDrag() {
    if (Follow()) OnMoving(*this);
}

bool UGUIEventDelegate::Follow() {
    const Finger* finger = Fingers::First();
    if (!finger) return false;
    PixelOffsetPos = finger->movement;
    PixelLastTouchPos = finger->position;
    // A touch that began at (100, 200) and is now at (130, 190) gives (30, -10).
    PixelTotalOffsetPos = PixelLastTouchPos - PixelTouchBeginPos;
    return true;
}

}  // namespace game::PVLibraryTarnUGUI
