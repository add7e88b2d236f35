// Passes on to another object what fingers do on this one.
#pragma once

#include "engine/pointer/handlers.h"

namespace game {

using namespace engine;

// Takes in pointer events of many kinds and offers them to one target, each kind under its own
// flag or all of them under forwardAll. Forward makes that choice for every kind but the end of a
// drag, for which OnEndDrag checks the flags itself and calls the handlers directly. The two
// private fields follow the drag between calls, whichever flags are set.
class ForwardEvent final : public Component,
                           public HandlesEnter,
                           public HandlesExit,
                           public HandlesDrag,
                           public HandlesDrop,
                           public HandlesDown,
                           public HandlesUp,
                           public HandlesClick,
                           public HandlesScroll,
                           public HandlesPotentialDrag,
                           public HandlesBeginDrag,
                           public HandlesEndDrag {
 public:
    Ref<SceneObject> target;
    // Everything, or only the kinds that are chosen?
    bool forwardAll = true;
    // These count only while forwardAll is off, and each stands alone: with just onDrag set, the
    // target hears the movement but neither the beginning nor the end.
    bool onPointerEnter = false, onPointerExit = false, onDrag = false, onDrop = false, onPointerDown = false,
         onPointerUp = false, onPointerClick = false, onScroll = false, onInitializePotentialDrag = false,
         onBeginDrag = false, onEndDrag = false;

    FIELDS(target, forwardAll, onPointerEnter, onPointerExit, onDrag, onDrop, onPointerDown, onPointerUp,
           onPointerClick, onScroll, onInitializePotentialDrag, onBeginDrag, onEndDrag)

    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    // Ends the drag instead of passing it on when the target is missing or switched off.
    void OnDrag(PointerEvent& event) override;
    void OnDrop(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;

 private:
    // Handler is deduced from the method that is passed in, so one template serves all the kinds.
    template <class Handler>
    void Forward(bool chosen, PointerEvent& event, void (Handler::*handler)(PointerEvent&)) {
        if (forwardAll || chosen) Tell(target.get(), event, handler);
    }

    // Is a drag going on over there? It ends with this component, or when the target is switched off.
    bool dragEnabled_ = false;
    Ref<PointerEvent> dragEventData_;
};

}  // namespace game
