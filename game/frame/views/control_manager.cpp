/*
 * Derives one lock from a list of controls, which enter it when they are made and leave it when
 * they go. Setting a lock or removing a control leads to CheckLockChange, which tells the
 * listeners only when the combined answer differs from the last one told.
 */
#include "game/frame/views/control_manager.h"

#include <algorithm>

namespace game::Framework {

COMPONENT(ControlComponent, "Framework.ControlComponent");

// Never destroyed: some controls end with the program.
static std::vector<IControl*>& all = *new std::vector<IControl*>;

void IControl::isLocked(bool locked) {
    isLocked_ = locked;
    ControlManager::CheckLockChange();
}

ControlObject::ControlObject() { ControlManager::AddControl(*this); }
ControlObject::~ControlObject() { ControlManager::RemoveControl(*this); }

void ControlComponent::OnCreate() { ControlManager::AddControl(*this); }
void ControlComponent::OnDestroy() { ControlManager::RemoveControl(*this); }

const std::vector<IControl*>& ControlManager::controls() { return all; }
void ControlManager::AddControl(IControl& control) { all.push_back(&control); }
void ControlManager::RemoveControl(IControl& control) {
    std::erase(all, &control);
    // The one that went may have held the last lock.
    CheckLockChange();
}

bool ControlManager::isLocked() {
    return std::ranges::any_of(all, [](const IControl* control) { return control->isLocked(); });
}

void ControlManager::CheckLockChange() {
    static bool lastLocked = false;
    // With two controls locked, releasing the first changes nothing here; releasing the second
    // tells false.
    if (isLocked() == lastLocked) return;
    // First, since a listener may lock or unlock as well.
    lastLocked = !lastLocked;
    onLockChanged(lastLocked);
}

bool ControlManager::IsCanControl(const IControl& target) {
    return std::ranges::none_of(all, [&](const IControl* control) {
        // A lock counts even when the target itself holds it, while isControlled counts only on
        // others.
        return control->isLocked() || (control->isControlled && control != &target);
    });
}

}  // namespace game::Framework
