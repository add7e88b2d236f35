#include "game/frame/views/operation.h"

#include <algorithm>
#include <utility>

#include "engine/base/event.h"

namespace game::Framework {

void Operation::SetOperationState(OperationState state) {
    operationState_ = state;
    if (onOperationStateChanged) RunGuarded(nullptr, "a listener", [&] { onOperationStateChanged(state); });
}

void Operation::Complete() {
    if (done()) return;
    isCompleted_ = true;
    if (const auto call = std::exchange(onComplete, nullptr)) RunGuarded(nullptr, "a listener", call);
}

bool OperationsYieldInstruction::done() const {
    return std::ranges::all_of(operations_,
                               [](const auto& operation) { return !operation || operation->done(); });
}

}  // namespace game::Framework
