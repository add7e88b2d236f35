// Let code listen to a single kind of touch on an object:
//
//     star->GetOrAdd<PointerClickTrigger>()->onPointerClick.Add(this, [this](PointerEvent&) { Fly(); });
//
// Begin and end of a drag are only told where something also handles the drag itself.
#pragma once

#include "engine/pointer/handlers.h"

namespace game {

using namespace engine;

struct BeginDragTrigger final : Component, HandlesBeginDrag {
    Event<PointerEvent&> onBeginDrag;
    void OnBeginDrag(PointerEvent& event) override { onBeginDrag(event); }
};

struct DragTrigger final : Component, HandlesDrag {
    Event<PointerEvent&> onDrag;
    void OnDrag(PointerEvent& event) override { onDrag(event); }
};

struct EndDragTrigger final : Component, HandlesEndDrag {
    Event<PointerEvent&> onEndDrag;
    void OnEndDrag(PointerEvent& event) override { onEndDrag(event); }
};

struct PointerUpTrigger final : Component, HandlesUp {
    Event<PointerEvent&> onPointerUp;
    void OnPointerUp(PointerEvent& event) override { onPointerUp(event); }
};

struct PointerClickTrigger final : Component, HandlesClick {
    Event<PointerEvent&> onPointerClick;
    void OnPointerClick(PointerEvent& event) override { onPointerClick(event); }
};

}  // namespace game
