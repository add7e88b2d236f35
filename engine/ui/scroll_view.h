// Shows a part of something larger, which fingers push about.
#pragma once

#include "engine/base/event.h"
#include "engine/pointer/handlers.h"
#include "engine/ui/ui_rect.h"

namespace engine {

// Fingers reach it through graphics on its object or below it. Code may call its drag steps, too: repeated or
// left out, they do no harm. They can be overridden.
class ScrollView : public Component,
                   public HandlesPotentialDrag,
                   public HandlesBeginDrag,
                   public HandlesDrag,
                   public HandlesEndDrag,
                   public HandlesScroll {
 public:
    // What is pushed. It can also be moved by code and by tweens. Its parent is the window through which it
    // is seen.
    Ref<UiRect> content;
    bool horizontal = true, vertical = true;
    // Does it glide on when the finger lets go?
    bool inertia = true;
    // Called when the content has moved, or there is more or less of it, with the new position.
    Event<Vec2> onChange;

    FIELDS(content, horizontal, vertical, inertia, onChange)

    // The window.
    UiRect& viewport() const;
    // Which part of the content is seen: 0 0 is its bottom left end, 1 1 its top right one. Beyond the ends
    // it is less than 0 or more than 1.
    Vec2 normalizedPosition() const;
    void normalizedPosition(Vec2 position);
    // Ends the gliding.
    void Stop() { speed_ = {0, 0}; }

    void OnPotentialDrag(PointerEvent&) override { Stop(); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void OnDisable() override;
    // Glides, comes back from beyond the ends, and tells changes.
    void OnLateFrame() override;
    int latePriority() const override { return late::lists; }

 protected:
    // Does a finger hold the content?
    bool dragging() const { return drag_ && !drag_->released; }
    // Told once a frame when the window or the content has become larger or smaller, and at the start.
    virtual void OnResize() {}
    // Moves the content by itself, once a frame.
    virtual void Glide(float seconds);

 private:
    // Where the content's bottom left corner is in the window, and between which places it may rest.
    Vec2 corner() const;
    Rect range() const;

    // The finger that holds it, the point in the window where it took hold, and where the corner would have
    // been then if it followed the finger everywhere.
    Ref<PointerEvent> drag_;
    Vec2 grip_{0, 0}, gripCorner_{0, 0};
    Vec2 speed_{0, 0};
    // What was last told.
    Vec2 toldCorner_{0, 0};
    Rect toldRange_;
};

}  // namespace engine
