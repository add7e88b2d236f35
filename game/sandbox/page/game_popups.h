// The popups that every page can show: UIPopupResetData::instance()->Present(Transtion::UIPopupScaleIn);
// They leave by themselves when they are answered.
#pragma once

#include "game/frame/views/ui_popup_base.h"

namespace game {

// Asks whether all that the child has made is to be erased.
class UIPopupResetData final : public Framework::UIPopupBase<UIPopupResetData> {
 public:
    UIPopupResetData();

 private:
    void Initialize() override;
    void Erase();
    void Leave();
};

// The same for one who says goodbye.
class UIPopupLogout final : public Framework::UIPopupBase<UIPopupLogout> {
 public:
    UIPopupLogout();

 private:
    void Initialize() override;
};

// The device runs short of memory.
class UIPopupLowMemory final : public Framework::UIPopupBase<UIPopupLowMemory> {
 public:
    UIPopupLowMemory();

 private:
    void Initialize() override;
};

}  // namespace game
