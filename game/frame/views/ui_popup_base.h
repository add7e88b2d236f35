// Popups: while one comes or goes, input is locked, and the rest of the game hears of it.
#pragma once

#include "game/frame/views/control_manager.h"
#include "game/frame/views/ui_group_base.h"

namespace game::Framework {

class UIPopup : public UIGroup {
 protected:
    void WillLoad() override;
    void WillAppear() override;
    void DidAppear() override;
    void WillDisappear() override;
    void DidDisappear() override;
    void DidUnload() override;

 private:
    void Post(std::string_view notification);

    ControlObject control_;
};

template <class T>
using UIPopupBase = Controller<T, UIPopup>;

}  // namespace game::Framework
