/*
 * Gives list items a selected state and a click that can be refused, and lets a list bring its
 * items in one by one. The list starts a routine of its own for that and keeps the handle, so that
 * dismissing can stop it halfway.
 */
#include "game/spare/frame/views/ui_list_base.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/frame/buttons/adaptable_event.h"

namespace game::Framework {

void UIListItem::Select() {
    isSelected_ = true;
    if (onSelect) onSelect();
}

void UIListItem::Unselect() {
    isSelected_ = false;
    if (onUnselect) onUnselect();
}

void UIListItem::OnClick() {
    if (clickPredicate && !clickPredicate()) return;
    if (onClick) onClick();
}

void UIListItem::Initialize() {
    // Runs the callback that fits the present state, so the view looks right from the start.
    isSelected() ? Select() : Unselect();
    if (!target()) return;
    clicking_ = GetEvent(*target(), InteractionType::OnClick).call().Add([this](const auto&) { OnClick(); });
    // Hidden until DidLoad shows it.
    target()->active(false);
}

void UIListItem::DidLoad() {
    if (target()) target()->active(true);
}

void UIListItem::Deinitialize() {
    if (!target()) return;
    // The listener holds a bare `this`, so it has to go before the item does.
    GetEvent(*target(), InteractionType::OnClick).call().Remove(clicking_);
    target()->active(false);
}

void UIList::Initialize() {
    UIGroup::Initialize();
    target()->GetOrAdd<Canvas>();
}

Routine UIList::PresentChildren() {
    presentingChildren_ = ControllerManager::StartControllerCoroutine(CustomPresentChildren());
    co_await NextFrame();
}

Routine UIList::CustomPresentChildren() {
    // Index and size are checked anew in each round, as the children may change during the waits.
    for (size_t i = 0; i < children().size(); i++) {
        children()[i]->Present();
        co_await NextFrame();
        co_await NextFrame();
    }
}

Routine UIList::DismissChildren() {
    // Without this stop first, items not yet shown would still be presented while the others are
    // dismissed.
    presentingChildren_.Stop();
    co_await UIGroup::DismissChildren();
}

}  // namespace game::Framework
