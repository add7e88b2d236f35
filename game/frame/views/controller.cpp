#include "game/frame/views/controller.h"

#include "engine/base/event.h"
#include "engine/base/type_name.h"
#include "engine/motion/guarded.h"
#include "engine/scene/scene_object.h"
#include "game/frame/views/loaders.h"

namespace game::Framework {

// Life goes on after a step that failed, so that nothing stays locked.
static Routine Guarded(Routine step) {
    return engine::Guarded(nullptr, "a controller's step", std::move(step));
}

// Keeps a flag up for as long as it stands, also in a routine that is stopped.
class While {
 public:
    explicit While(bool& flag) : flag_(flag) { flag_ = true; }
    ~While() { flag_ = false; }
    While(const While&) = delete;
    While& operator=(const While&) = delete;

 private:
    bool& flag_;
};

// --- Requests

IController::Request IController::Present(Transition appear) {
    const Request request = Ask(OperationType::Present, std::move(appear));
    Begin();
    return request;
}

IController::Request IController::Dismiss(Transition disappear, bool force) {
    const Request request = Ask(OperationType::Dismiss, std::move(disappear));
    if (force && moving_.running()) {
        moving_.Stop();
        living_.Stop();
    }
    Begin();
    return request;
}

IController::Request IController::Ask(OperationType type, Transition transition) {
    if (operation_ && !operation_->isCompleted()) operation_->Cancel();
    const auto request = std::make_shared<Operation>(weak_from_this(), type, std::move(transition));
    operation_ = request;
    if (onOperationChanged) RunGuarded(nullptr, "a listener", [&] { onOperationChanged(request); });
    return request;
}

void IController::Begin() {
    if (!isLiving_) living_ = ControllerManager::StartControllerCoroutine(Live());
}

// --- Life

// From top to bottom: the view is made, comes into sight or leaves it, and is taken away. Each round serves
// the newest request, and goes on from where the one before has come to.
Routine IController::Live() {
    using enum OperationState;
    // Whoever made it may let go of it while its view still comes or goes.
    const Pointer self = weak_from_this().lock();
    const While living(isLiving_);
    while (!operation_->done()) {
        const Request request = operation_;
        const bool present = request->operationType == OperationType::Present;

        if (present && loader_ && !isLoaded_) {
            Reach(*request, WillLoad);
            co_await Guarded(loader_->Load());
            target_ = loader_->target();
            if (!target_) {
                // It can't be shown. Nothing stays locked for it.
                Reach(*request, DidUnload);
                request->Cancel();
                continue;
            }
            isLoaded_ = true;
            Reach(*request, Initialize);
            co_await Guarded(PresentChildren());
            Reach(*request, DidLoad);
        }

        if (target_) {
            moving_ = ControllerManager::StartControllerCoroutine(
                present ? Move(request, WillAppear, DidAppear) : Move(request, WillDisappear, DidDisappear));
        }
        co_await Until([&] { return moving_.done() || request->isCanceled(); });
        moving_.Stop();
        if (request->isCanceled()) continue;

        const bool lost = isLoaded_ && !target_;
        if (isLoaded_ && (!present || lost)) {
            Reach(*request, WillUnload);
            co_await Guarded(DismissChildren());
            Reach(*request, Deinitialize);
            co_await Guarded(loader_->Unload());
            target_ = nullptr;
            isLoaded_ = false;
            Reach(*request, DidUnload);
        }
        // A view that has gone with its scene is made anew.
        if (present && lost) continue;
        request->Complete();
    }
}

Routine IController::Move(Request request, OperationState begin, OperationState end) {
    Reach(*request, begin);
    if (request->transition) co_await Guarded(request->transition(target_));
    // One that was lost with its page on the way will come again, and appears only then.
    if (end == OperationState::DidAppear && !target_) co_return;
    Reach(*request, end);
}

void IController::Reach(Operation& request, OperationState state) {
    // In the order of the states.
    static constexpr void (IController::*hooks[])() = {
        nullptr,
        &IController::Initialize,
        &IController::Deinitialize,
        &IController::WillLoad,
        &IController::DidLoad,
        &IController::WillUnload,
        &IController::DidUnload,
        &IController::WillAppear,
        &IController::DidAppear,
        &IController::WillDisappear,
        &IController::DidDisappear,
    };
    RunGuarded(nullptr, ShortTypeName(typeid(*this)), [&] { (this->*hooks[static_cast<int>(state)])(); });
    request.SetOperationState(state);
}

void IController::AbnormalPresent() {
    using enum OperationState;
    const Request request = Ask(OperationType::Present);
    if (loader_ && loader_->target()) {
        Reach(*request, WillLoad);
        target_ = loader_->target();
        isLoaded_ = true;
        Reach(*request, DidLoad);
        Reach(*request, Initialize);
        for (const Pointer& child : std::vector(children_)) child->AbnormalPresent();
        for (const OperationState state : {DidLoad, WillAppear, DidAppear}) Reach(*request, state);
    }
    request->Complete();
}

void IController::AbnormalDismiss() {
    using enum OperationState;
    const Request request = Ask(OperationType::Dismiss);
    if (isLoaded_) {
        Reach(*request, WillDisappear);
        Reach(*request, DidDisappear);
        for (const Pointer& child : std::vector(children_)) child->AbnormalDismiss();
        Reach(*request, Deinitialize);
        Reach(*request, WillUnload);
        target_ = nullptr;
        isLoaded_ = false;
        Reach(*request, DidUnload);
    }
    request->Complete();
}

// --- Children

Routine IController::PresentChildren() {
    if (children_.empty()) co_return;
    OperationsYieldInstruction operations;
    for (const Pointer& child : std::vector(children_)) operations.Add(child->Present());
    co_await operations;
}

Routine IController::DismissChildren() {
    if (children_.empty()) co_return;
    OperationsYieldInstruction operations;
    for (const Pointer& child : std::vector(children_)) operations.Add(child->Dismiss());
    co_await operations;
}

void IController::parent(const Pointer& parent) {
    const Pointer self = shared_from_this();
    if (const Pointer old = parent_.lock()) std::erase(old->children_, self);
    parent_ = parent;
    if (parent) parent->children_.push_back(self);
}

void IController::AddChildController(const Pointer& controller) {
    if (controller->parent().get() != this) controller->parent(shared_from_this());
}

void IController::RemoveChildController(const Pointer& controller) {
    if (controller->parent().get() == this) controller->parent(nullptr);
}

void IController::RemoveAllChildControllers() {
    for (const Pointer& child : std::vector(children_)) RemoveChildController(child);
}

}  // namespace game::Framework
