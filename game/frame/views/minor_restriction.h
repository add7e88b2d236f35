// Two notices for children who have played for long enough. Their only button closes them.
#pragma once

#include "engine/base/event.h"
#include "game/foundation/switch_object_by_language.h"
#include "game/frame/views/aotui_popup_base.h"

namespace game {

// What the two have in common: they come and go at once, and stay when the page changes.
template <class T>
class MinorNotice : public AOTUIPopupBase<T> {
 public:
    // Called when the player has closed it.
    Event<> onConfirm;

 protected:
    void OnInit() override;
    void PlayShowAnimation(AOTUIPopup::Callback callback) override { CallNow(callback); }
    void PlayHideAnimation(AOTUIPopup::Callback callback) override { CallNow(callback); }

 private:
    static void CallNow(const AOTUIPopup::Callback& callback) {
        if (callback) callback();
    }
};

// It is too late, or too long already today.
class AOTUIPopupMinorRestriction final : public MinorNotice<AOTUIPopupMinorRestriction> {
    std::string GetPrefabPath() override { return "RealnameAuthenticationUI/UIPopupMinorRestriction"; }
};

// The hour is over.
class AOTUIPopupMinorRestriction2 final : public MinorNotice<AOTUIPopupMinorRestriction2> {
    std::string GetPrefabPath() override { return "RealnameAuthenticationUI/UIPopupMinorRestriction2"; }
};

// The same as its base, under the name that the notices know.
class AOTSwitchObjectByLanguage final : public SwitchObjectByLanguage {};

}  // namespace game
