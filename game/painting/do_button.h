// The button that takes the last stroke back. It is pale while there is nothing to take back.
#pragma once

#include <vector>

#include "game/frame/buttons/button_base.h"

namespace game {

class DoButton final : public ButtonBase {
 public:
    // How it looks while it does something, and while it does not.
    std::vector<Ref<SceneObject>> Images;
    // Who is told of taps then, as OnPointClick and OnTouchAnimDone are.
    PointClick OnPointClickOfEnabled, OnPointClickOfUnabled;
    TouchAnimDone OnTouchAnimDoneOfEnabled, OnTouchAnimDoneOfUnabled;

    MORE_FIELDS(ButtonBase, Images)

    void InitListeners(PointClick onPointClickOfEnabled, TouchAnimDone onTouchAnimDoneOfEnabled,
                       PointClick onPointClickOfUnabled, TouchAnimDone onTouchAnimDoneOfUnabled, bool enabled,
                       EventTypes eventTypes);
    void ClearListeners();
    void SetEnable(bool enabled);
    bool GetEnable() const;

    // It answers again at once: a child takes several strokes back with quick taps.
    void PlayButtonClickAni() override;
    void OnCreate() override;

 private:
    void ShowLook(bool enabled) const;
};

}  // namespace game
