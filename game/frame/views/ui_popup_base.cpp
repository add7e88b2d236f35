#include "game/frame/views/ui_popup_base.h"

#include "game/foundation/notification_center.h"

namespace game::Framework {

void UIPopup::Post(std::string_view notification) {
    NotificationCenter::Post(notification, static_cast<IController*>(this));
}

void UIPopup::WillLoad() { control_.isLocked(true); }

void UIPopup::WillAppear() {
    Post(NotificationName::OnUIPopupWillAppear);
    Post(NotificationName::OnShouldHideHint);
}

void UIPopup::DidAppear() {
    control_.isLocked(false);
    Post(NotificationName::OnUIPopupDidAppear);
}

void UIPopup::WillDisappear() {
    control_.isLocked(true);
    Post(NotificationName::OnUIPopupWillDisappear);
}

void UIPopup::DidDisappear() {
    Post(NotificationName::OnUIPopupDidDisappear);
    Post(NotificationName::OnShouldShowHint);
}

void UIPopup::DidUnload() { control_.isLocked(false); }

}  // namespace game::Framework
