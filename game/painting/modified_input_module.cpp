#include "game/painting/modified_input_module.h"

#include <utility>

#include "engine/base/clock.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(ModifiedInputModule, "ModifiedInputModule");

namespace {

template <class Code>
void ForHandlers(const Ref<SceneObject>& selected, const Code& tell) {
    if (!selected || selected->leaving()) return;
    for (HandlesKeys* each : selected->GetAll<HandlesKeys>())
        if (dynamic_cast<Component&>(*each).running()) tell(*each);
}

Vec2 HeldArrows() {
    const auto axis = [](const char* less, const char* more) {
        return static_cast<float>(Keys::Held(more)) - static_cast<float>(Keys::Held(less));
    };
    return {axis("left", "right"), axis("down", "up")};
}

}  // namespace

// --- Fingers

Hit ModifiedInputModule::Look(const PointerEvent& event) {
    const Hit own = InputModule::Look(event);
    return follows(event, own) ? m_FocusedPointer->hit : own;
}

void ModifiedInputModule::Press(PointerEvent& event) {
    const SceneObject* touched = event.hit.object.get();
    if (selected_ && !(touched && touched->IsWithin(*selected_))) Select(nullptr);
    InputModule::Press(event);
    const bool isTaken = event.pressed || event.dragged;
    if (!m_FocusedPointer && isTaken && !event.released) m_FocusedPointer = event;
}

void ModifiedInputModule::PrepareDrag(PointerEvent& event) {
    if (follows(event, event.hit)) {
        event.dragged = m_FocusedPointer->dragged;
    } else {
        InputModule::PrepareDrag(event);
    }
}

void ModifiedInputModule::Release(PointerEvent& event) {
    InputModule::Release(event);
    if (m_FocusedPointer == &event) m_FocusedPointer = nullptr;
}

// --- Keys

void ModifiedInputModule::Select(Ref<SceneObject> object) {
    if (object == selected_) return;
    const Ref<SceneObject> before = std::exchange(selected_, std::move(object));
    ForHandlers(before, [](HandlesKeys& each) { each.OnDeselect(); });
    ForHandlers(selected_, [](HandlesKeys& each) { each.OnSelect(); });
}

void ModifiedInputModule::OnDisable() {
    InputModule::OnDisable();
    Select(nullptr);
}

void ModifiedInputModule::Process() {
    bool isUsed = false;
    ForHandlers(selected_, [&](HandlesKeys& each) { isUsed |= each.OnUpdateSelected(); });
    InputModule::Process();
    if (isUsed || SendMoveEvent()) return;
    if (Keys::Pressed("return")) ForHandlers(selected_, [](HandlesKeys& each) { each.OnSubmit(); });
    if (Keys::Pressed("escape")) ForHandlers(selected_, [](HandlesKeys& each) { each.OnCancel(); });
}

bool ModifiedInputModule::SendMoveEvent() {
    const Vec2 direction = HeldArrows();
    if (direction != m_LastMoveVector) m_ConsecutiveMoveCount = 0;
    m_LastMoveVector = direction;
    if (direction == Vec2(0)) return false;

    const double pause = m_ConsecutiveMoveCount == 1 ? repeatDelay : 1 / inputActionsPerSecond;
    if (m_ConsecutiveMoveCount > 0 && Clock::UnscaledNow() < m_PrevActionTime + pause - timeSlack)
        return false;
    m_ConsecutiveMoveCount++;
    m_PrevActionTime = Clock::UnscaledNow();
    bool isUsed = false;
    ForHandlers(selected_, [&](HandlesKeys& each) { isUsed |= each.OnMove(direction); });
    return isUsed;
}

}  // namespace game
