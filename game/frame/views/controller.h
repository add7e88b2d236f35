// Drives a view that comes and goes, like a popup: makes it, shows it, hides it, takes it away.
//
//     class Farewell final : public UIPopupBase<Farewell> {
//      public:
//         Farewell() { loader(std::make_shared<ResourcesLoader>("Contents/Farewell.prefab", FindPopupUI)); }
//
//      private:
//         void Initialize() override;
//     };
//
//     Farewell::instance()->Present(Transtion::UIPopupScaleIn);
#pragma once

#include <any>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"
#include "game/frame/views/controller_manager.h"
#include "game/frame/views/operation.h"

namespace game::Framework {

class ILoader;

// What all controllers have in common.
class IController : public std::enable_shared_from_this<IController> {
 public:
    using Pointer = std::shared_ptr<IController>;

    IController() = default;
    IController(const IController&) = delete;
    IController& operator=(const IController&) = delete;
    virtual ~IController() = default;

    // What makes the view. It stays the same while there is one.
    const std::shared_ptr<ILoader>& loader() const { return loader_; }
    void loader(std::shared_ptr<ILoader> loader) { loader_ = std::move(loader); }
    // The view, while there is one.
    const Ref<SceneObject>& target() const { return target_; }
    // Whatever the view has to know, like the text that it shows.
    std::any userInfo;

    // Only the newest request counts: it cancels the one before, cuts off its transition, and waits only
    // while the view is made or taken away. By force it does not even wait for the next frame.
    std::shared_ptr<Operation> Present(Transition appear = {});
    std::shared_ptr<Operation> Dismiss(Transition disappear = {}, bool force = false);
    // The newest request; null before the first.
    const std::shared_ptr<Operation>& operation() const { return operation_; }
    // Told of every request.
    std::function<void(const std::shared_ptr<Operation>&)> onOperationChanged;

    // All at once, with a view that the loader has already, and leaves to it.
    void AbnormalPresent();
    void AbnormalDismiss();

    // Children come before their parent is seen, and go before it goes. A parent is not kept by its children.
    const std::vector<Pointer>& children() const { return children_; }
    Pointer parent() const { return parent_.lock(); }
    void parent(const Pointer& parent);
    void AddChildController(const Pointer& controller);
    void RemoveChildController(const Pointer& controller);
    void RemoveAllChildControllers();

 protected:
    // The hooks. Those who override one call that of their base first.

    virtual void Initialize() {}
    virtual void Deinitialize() {}
    virtual void WillLoad() {}
    virtual void DidLoad() {}
    virtual void WillUnload() {}
    virtual void DidUnload() {}
    virtual void WillAppear() {}
    virtual void DidAppear() {}
    virtual void WillDisappear() {}
    virtual void DidDisappear() {}

    virtual Routine PresentChildren();
    virtual Routine DismissChildren();

 private:
    using Request = std::shared_ptr<Operation>;

    // Makes a request the newest one.
    Request Ask(OperationType type, Transition transition = {});
    // Sets to work on it, unless it is at work.
    void Begin();
    Routine Live();
    // The part that a newer request cuts off.
    Routine Move(Request request, OperationState begin, OperationState end);
    // Calls the hook of that name.
    void Reach(Operation& request, OperationState state);

    std::shared_ptr<ILoader> loader_;
    Ref<SceneObject> target_;
    bool isLoaded_ = false;
    Request operation_;
    // What works on the requests, and the transition under way.
    RoutineHandle living_, moving_;
    // Is it at work? Its handle is not there yet when its first hook asks for something.
    bool isLiving_ = false;
    std::vector<Pointer> children_;
    std::weak_ptr<IController> parent_;
};

// The base of a class of controllers. T is that class.
template <class T, class Base = IController>
class Controller : public Base {
 public:
    // The one that all share.
    static const std::shared_ptr<T>& instance() {
        if (!instance_) instance_ = Create();
        return instance_;
    }
    // Another one.
    static std::shared_ptr<T> Create() {
        const auto made = std::make_shared<T>();
        ControllerManager::AddController(made);
        return made;
    }

 private:
    static inline std::shared_ptr<T> instance_;
};

// For things in the world, and for the interface.
template <class T>
using ObjectBase = Controller<T>;
template <class T>
using UIBase = Controller<T>;

}  // namespace game::Framework
