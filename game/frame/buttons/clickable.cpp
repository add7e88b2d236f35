/*
 * Shrinks an object under the finger and lets its click happen once it has grown back. Press
 * starts the shrinking, and Release brings the object back and invokes the event. The event's
 * convert passes the action on to Click, which runs it when the way back is complete. An Invoke
 * from elsewhere takes the same path, and the shared click_ lets through one click at a time.
 */
#include "game/frame/buttons/clickable.h"

#include <utility>

#include "game/foundation/drag_scroll_rect.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/views/control_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::ControlManager;
using Framework::GetEvent;
using Framework::InteractionType;

COMPONENT(Clickable, "Clickable");

void Clickable::OnCreate() {
    if (!target) target = object();
    savedScale_ = object().localScale();
    GetEvent(object(), InteractionType::OnClick).convert = [self = Ref<Clickable>(this)](const auto& call) {
        if (self) self->Click(call);
    };

    TouchEventTrigger& touch = TouchEventTrigger::Get(object());
    touch.onTouchBegan.Add(this, [this](SceneObject&, TouchEventData&) { Press(); });
    touch.onTouchEnded.Add(this, [this](SceneObject&, TouchEventData& end) { Release(end.isDragOut); });
    touch.onClick.Add(this, [this](SceneObject&, TouchEventData&) { OnClick(); });
    object().GetOrAdd<DragScrollRect>();
    // Whoever locks input means the buttons that are held, too.
    ControlManager::onLockChanged.Add(this, [this](bool locked) {
        if (locked) LetGo();
    });
}

void Clickable::Press() {
    // A press during the button's own movement leaves isDown_ false, so its release doesn't click
    // either.
    if (IsTweening(tweenId())) return;
    if (const auto& predicate = GetEvent(object(), InteractionType::OnClick).predicate;
        predicate && !predicate())
        return;
    isDown_ = true;
    Scale(downedScale, downDuration);
}

bool Clickable::LetGo() {
    // Only the first call after a press counts: when a lock has let the button go, lifting the
    // finger later invokes nothing.
    if (!std::exchange(isDown_, false)) return false;
    Scale(savedScale_, upDuration);
    return true;
}

void Clickable::Release(bool isDragOut) {
    // LetGo stands first, so the button comes back even when the finger was dragged out.
    if (LetGo() && !isDragOut) GetEvent(object(), InteractionType::OnClick).Invoke();
}

void Clickable::Click(const std::function<void()>& call) {
    constexpr float wayBack = 0.1f;
    if (!CanClick()) return;
    // The sound answers the finger at once, whatever follows.
    SoundManager::PlaySound(soundKey);
    // Replaces the movement that LetGo has just started, since both use the same tween id.
    click_ = Scale(savedScale_, wayBack).Owner(object()).OnComplete(call);
}

Tween Clickable::Scale(Vec2 scale, float seconds) {
    KillTweens(tweenId());
    return ScaleTo(target, scale, seconds).Id(tweenId());
}

}  // namespace game
