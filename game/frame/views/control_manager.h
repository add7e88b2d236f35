// Keeps fingers out while something must not be disturbed. Whoever needs that holds a control of its own, and
// input is locked while any of them is:
//
//     const auto control = ControlObject::Create();
//     control->isLocked(true);
//     co_await SlideIn();
//     control->isLocked(false);
#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace game::Framework {

using namespace engine;

class IControl {
 public:
    // Is input to be locked?
    bool isLocked() const { return isLocked_; }
    void isLocked(bool locked);

    // Is its owner at work with what fingers do?
    bool isControlled = false;

 private:
    bool isLocked_ = false;
};

// Counts until its owner lets go of it.
class ControlObject final : public IControl {
 public:
    static std::shared_ptr<ControlObject> Create() { return std::make_shared<ControlObject>(); }

    ControlObject();
    ~ControlObject();
    ControlObject(const ControlObject&) = delete;
    ControlObject& operator=(const ControlObject&) = delete;
};

// One for an object of a scene.
class ControlComponent : public Component, public IControl {
 public:
    void OnCreate() override;
    void OnDestroy() override;
};

class ControlManager {
 public:
    static bool isLocked();
    // Told whenever a control was set, or has gone, and the answer has changed by it. Never destroyed, like
    // the list of controls.
    static inline Event<bool>& onLockChanged = *new Event<bool>;

    // May the owner of this one handle what fingers do? Not while anything is locked, or another one is at
    // work.
    static bool IsCanControl(const IControl& target);

    // In the order in which they were made.
    static const std::vector<IControl*>& controls();

 private:
    friend IControl;
    friend ControlObject;
    friend ControlComponent;

    static void AddControl(IControl& control);
    static void RemoveControl(IControl& control);
    static void CheckLockChange();
};

}  // namespace game::Framework
