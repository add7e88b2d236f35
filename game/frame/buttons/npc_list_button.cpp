/*
 * Plays a short movement when pressed and then posts that the character list is open. It doesn't
 * hide itself directly: its own observer hears that post and switches the object off. While it
 * moves it stands in ButtonClickable::lockers, which holds back whoever asks canClick().
 */
#include "game/frame/buttons/npc_list_button.h"

#include "engine/geometry/collider.h"
#include "engine/motion/sequence.h"
#include "engine/scene/scene_object.h"
#include "game/foundation/notification_center.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/frame/buttons/button_clickable.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::NotificationCenter;

COMPONENT(NpcListButton, "NpcListButton");

void NpcListButton::OnCreate() {
    open_ = object().NeedPath("Open");
    // Both notifications have to carry a bool, as any_cast throws on any other type.
    NotificationCenter::AddObserver(
        NotificationName::OnNpcListOpenChanged, this,
        [this](Object*, const std::any& isOpen) { object().active(!std::any_cast<bool>(isOpen)); });
    NotificationCenter::AddObserver(
        NotificationName::OnFacialListOpenChanged, this,
        [this](Object*, const std::any& isOpen) { open_->active(!std::any_cast<bool>(isOpen)); });
    TouchEventTrigger::Get(*open_).onClick.Add(this, [this](SceneObject&, TouchEventData&) { Press(); });
}

void NpcListButton::Press() {
    constexpr float time = 0.1f;
    if (!ButtonClickable::canClick()) return;
    ButtonClickable::lockers.insert(this);

    const Ref<Collider> collider = open_->GetBelow<Collider>(Search::InactiveToo);
    if (collider) collider->enabled(false);
    // The lock keeps a second press from reading a half-shrunk scale here and coming back to that.
    const Vec2 scale = open_->localScale();
    Sequence()
        .Append(ScaleTo(open_, scale * 0.8f, time).Ease(Ease::Linear))
        .Append(ScaleTo(open_, scale, time).Ease(Ease::Linear))
        .Call([this, collider] {
            // The lock is given back before the post, so observers don't find this button still in
            // it.
            ButtonClickable::lockers.erase(this);
            NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, true);
            if (collider) collider->enabled(true);
        })
        .Owner(this);
    SoundManager::PlaySound("UI_Button");
    SoundManager::PlaySound("UI_NpcList_Open");
}

}  // namespace game
