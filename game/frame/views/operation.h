// A request to a controller: to show its view, or to take it away. A routine can wait for it:
//
//     co_await popup->Dismiss();
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class SceneObject;
}

namespace game::Framework {

using namespace engine;

class IController;

// How a view comes into sight, or leaves it.
using Transition = std::function<Routine(Ref<SceneObject> view)>;

enum class OperationType { None, Present, Dismiss };

// What the controller was last told on the way. Each stands for its hook of the same name.
enum class OperationState {
    None,
    Initialize,
    Deinitialize,
    WillLoad,
    DidLoad,
    WillUnload,
    DidUnload,
    WillAppear,
    DidAppear,
    WillDisappear,
    DidDisappear,
};

class Operation final {
 public:
    Operation(std::weak_ptr<IController> controller, OperationType type, Transition itsTransition = {})
        : operationType(type), transition(std::move(itsTransition)), controller_(std::move(controller)) {}

    OperationType operationType;
    const Transition transition;

    std::function<void(OperationState)> onOperationStateChanged;
    // Called when it was carried out, and never when it was cancelled.
    std::function<void()> onComplete;

    // Null once that is gone.
    std::shared_ptr<IController> controller() const { return controller_.lock(); }
    OperationState operationState() const { return operationState_; }
    void SetOperationState(OperationState state);

    void Complete();
    // A newer request does this to it.
    void Cancel() { isCanceled_ = true; }
    bool isCompleted() const { return isCompleted_; }
    bool isCanceled() const { return isCanceled_; }
    bool done() const { return isCompleted_ || isCanceled_; }

 private:
    const std::weak_ptr<IController> controller_;
    OperationState operationState_ = OperationState::None;
    bool isCompleted_ = false, isCanceled_ = false;
};

// Several of them, to wait for together.
class OperationsYieldInstruction {
 public:
    void Add(std::shared_ptr<Operation> operation) { operations_.push_back(std::move(operation)); }
    void Remove(const std::shared_ptr<Operation>& operation) { std::erase(operations_, operation); }
    void Clear() { operations_.clear(); }
    bool done() const;

 private:
    std::vector<std::shared_ptr<Operation>> operations_;
};

}  // namespace game::Framework
