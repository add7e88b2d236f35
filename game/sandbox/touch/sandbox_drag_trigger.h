// Passes on what a finger does that drags, each end only once for each begin. Another finger that comes
// meanwhile does nothing.
#pragma once

#include "engine/base/event.h"
#include "engine/pointer/handlers.h"

namespace game::Sandbox {

using namespace engine;

class SandboxDragTrigger final : public Component,
                                 public HandlesDrag,
                                 public HandlesBeginDrag,
                                 public HandlesEndDrag,
                                 public HandlesUp,
                                 public HandlesDown {
 public:
    Event<PointerEvent&> onDrag, onBeginDrag, onEndDrag, onPointerDown, onPointerUp;

    // The drag and the press under way, or null.
    Ref<PointerEvent> dragEventData, downEventData;

    // Ends both, as if the finger had gone up. What it does from then on counts for nothing.
    void LetGo();

    void OnCreate() override;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
};

}  // namespace game::Sandbox
