#include "game/painting/do_button.h"

#include <utility>

#include "engine/drawing/particle_system.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(DoButton, "DoButton");

void DoButton::OnCreate() {
    ButtonBase::OnCreate();
    ShowLook(false);
}

void DoButton::InitListeners(PointClick onPointClickOfEnabled, TouchAnimDone onTouchAnimDoneOfEnabled,
                             PointClick onPointClickOfUnabled, TouchAnimDone onTouchAnimDoneOfUnabled,
                             bool enabled, EventTypes eventTypes) {
    OnPointClickOfEnabled = std::move(onPointClickOfEnabled);
    OnTouchAnimDoneOfEnabled = std::move(onTouchAnimDoneOfEnabled);
    OnPointClickOfUnabled = std::move(onPointClickOfUnabled);
    OnTouchAnimDoneOfUnabled = std::move(onTouchAnimDoneOfUnabled);
    ButtonBase::InitListeners({}, {}, eventTypes, "Common:button");
    SetEnable(enabled);
}

void DoButton::ClearListeners() {
    ButtonBase::ClearListeners();
    OnPointClickOfEnabled = OnPointClickOfUnabled = nullptr;
    OnTouchAnimDoneOfEnabled = OnTouchAnimDoneOfUnabled = nullptr;
}

void DoButton::SetEnable(bool enabled) {
    effectType = enabled ? SCALE : NONE;
    OnPointClick = enabled ? OnPointClickOfEnabled : OnPointClickOfUnabled;
    OnTouchAnimDone = enabled ? OnTouchAnimDoneOfEnabled : OnTouchAnimDoneOfUnabled;
    ShowLook(enabled);
}

void DoButton::PlayButtonClickAni() {
    ButtonBase::PlayButtonClickAni();
    canTouch = GetEnable();
}

bool DoButton::GetEnable() const { return Images.at(0)->activeInScene(); }

void DoButton::ShowLook(bool enabled) const {
    Images.at(0)->active(enabled);
    Images.at(1)->active(!enabled);
}

}  // namespace game
