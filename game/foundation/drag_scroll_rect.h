// Lets a child scroll a list by what lies in it: what handles drags itself would otherwise keep them from it.
#pragma once

#include "engine/pointer/handlers.h"
#include "engine/ui/scroll_view.h"

namespace game {

using namespace engine;

class DragScrollRect final : public Component,
                             public HandlesBeginDrag,
                             public HandlesDrag,
                             public HandlesEndDrag {
 public:
    // Who scrolls; the nearest above it, if nothing else is said.
    Ref<ScrollView> scrollRect;

    FIELDS(scrollRect)

    void OnCreate() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

 private:
    // Ends for the rest of a drag once either of them was off.
    bool dragEnabled_ = true;
};

}  // namespace game
