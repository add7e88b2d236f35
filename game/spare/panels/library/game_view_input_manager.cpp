/*
 * Follows the first finger from press to release and sends what it does as messages to the things
 * in the world. OnFrame picks Press, Move or Release, which keep m_event up to date, and Send
 * hands a copy of it on.
 */
#include "game/spare/panels/library/game_view_input_manager.h"

#include "engine/base/clock.h"
#include "engine/geometry/colliders.h"
#include "engine/pointer/hit.h"
#include "engine/scene/message.h"
#include "game/foundation/input_tool.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(GameViewInputManager, "PVLibraryTarnUGUI.GameViewInputManager");

void GameViewInputManager::OnFirstFrame() {
    if (!raycastCamera) raycastCamera = Camera::Main();
}

void GameViewInputManager::OnFrame() {
    const Finger* finger = Fingers::First();
    if (!finger || Fingers::all().size() > 1 || !raycastCamera) return;
    if (isCheckOnUGUI && InputTool::CheckMouseOnUI()) return;
    const Vec2 place = raycastCamera->ToWorld(finger->position);
    if (finger->down) Press(place);
    // A finger that came down on the interface has started no touch, so sliding off it sends
    // nothing. In the frame of a press, Move follows at once with a delta of 0.
    if (!m_isTouchDown) return;
    if (finger->up)
        Release(place);
    else
        Move(place);
}

void GameViewInputManager::Press(Vec2 place) {
    m_isTouchDown = true;
    m_touchTimeDelta = Clock::RealNow();
    // pointerOnObject is still empty, so OnDown reaches the pressed thing by the second call in
    // Send.
    m_event = {.pressPosition = place, .position = place, .pressObject = ObjectAt(place)};
    if (m_event.pressObject) Send("OnDown");
}

void GameViewInputManager::Release(Vec2 place) {
    m_isTouchDown = false;
    m_event.position = place;
    // What was pressed is clicked, even if the finger has slipped off it.
    SceneObject* pressed = ObjectAt(m_event.pressPosition);
    if (pressed) m_event.pointerOnObject = pressed;
    // m_touchTimeDelta is the moment of the press. With a clickDelta of 0.5 a release after 0.3
    // seconds is a click, one after exactly 0.5 is not.
    const bool isShort = Clock::RealNow() - m_touchTimeDelta < clickDelta;
    // A click also needs the same thing to lie at the press point as before; if it has moved away,
    // only OnUp comes.
    if (isShort && pressed == m_event.pressObject) Send(pressed ? "OnClick" : "OnClickNone");
    m_event.pointerOnObject = pressed;
    Send("OnUp");
    m_event = {};
}

void GameViewInputManager::Move(Vec2 place) {
    m_event.delta = place - m_event.position;
    m_event.position = place;
    m_event.pointerOnObject = ObjectAt(place);
    Send("OnMove");
}

SceneObject* GameViewInputManager::ObjectAt(Vec2 place) const {
    const auto found = FromTop(Colliders::At(place), layerMask);
    return found.empty() ? nullptr : &found.front()->object();
}

void GameViewInputManager::Send(std::string_view message) const {
    const TouchEvent event = m_event;
    if (messageReceiver) return Tell(messageReceiver.get(), message, event);
    Tell(event.pointerOnObject.get(), message, event);
    // The pressed thing goes on hearing of the finger elsewhere, but is told once when both are
    // the same.
    if (event.pressObject != event.pointerOnObject) Tell(event.pressObject.get(), message, event);
}

}  // namespace game::PVLibraryTarnUGUI
