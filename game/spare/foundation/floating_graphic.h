// An element of the interface that a child can drag about: let go, it jumps to the nearest edge of what it
// lies on.
#pragma once

#include "engine/pointer/handlers.h"
#include "engine/ui/ui_rect.h"

namespace game::PAVEN::MODULE {

using namespace engine;

// Has to be anchored in the middle of its parent.
class FloatingGraphic final : public Component,
                              public HandlesDrag,
                              public HandlesEndDrag,
                              public HandlesPotentialDrag {
 public:
    // Told when it has come to that edge.
    Event<UiRect&> OnAdhereLeft, OnAdhereRight, OnAdhereUp, OnAdhereDown;
    // Told when a finger takes hold of it.
    Event<PointerEvent&> onPotentialDrag;
    // How far from the edges it stops: x belongs to the left one, y to the top, z to the right, w to the
    // bottom. To the right and upwards is more.
    Vec4 offset{0, 0, 0, 0};

    FIELDS(offset)

    void OnFirstFrame() override { AdhereEdge(); }
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override { AdhereEdge(); }
    void OnPotentialDrag(PointerEvent& event) override { onPotentialDrag(event); }

 private:
    using Edge = Event<UiRect&> FloatingGraphic::*;

    void AdhereEdge();
    Routine Jump(Vec2 target, Edge edge);
};

}  // namespace game::PAVEN::MODULE
