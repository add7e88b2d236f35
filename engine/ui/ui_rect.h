// The rectangle that an element of the interface fills: how it hangs on its parent's, and how large it is.
#pragma once

#include "engine/base/math.h"
#include "engine/drawing/corners.h"
#include "engine/scene/component.h"

namespace engine {

// All of it is right at once after any change, here or above it. Moving the object moves the rectangle, and
// the other way round.
class UiRect final : public Component {
 public:
    // The part of the parent's rectangle that it hangs on: 0 0 is the bottom left, 1 1 the top right. Between
    // two different anchors it grows with the parent. Without a rectangle above, they all lie on the parent's
    // place.
    Vec2 anchorMin() const { return anchorMin_; }
    void anchorMin(Vec2 part);
    Vec2 anchorMax() const { return anchorMax_; }
    void anchorMax(Vec2 part);
    // The part of itself that lies on the object's place, and around which it turns and grows.
    Vec2 pivot() const { return pivot_; }
    void pivot(Vec2 part);

    // How large it is.
    Vec2 size() const;
    void size(Vec2 size);
    float width() const { return size().x; }
    void width(float width) { size({width, height()}); }
    float height() const { return size().y; }
    void height(float height) { size({width(), height}); }
    // How much larger it is than the part between its anchors.
    Vec2 sizeDelta() const { return sizeDelta_; }
    void sizeDelta(Vec2 delta);

    // Where the pivot is, counted from its anchor. Whatever else changes, this stays.
    Vec2 position() const;
    void position(Vec2 position);
    // How far its bottom left corner is from the lower anchor, and its top right one from the upper anchor.
    // Setting one leaves the other.
    Vec2 offsetMin() const { return position() - sizeDelta_ * pivot_; }
    void offsetMin(Vec2 offset);
    Vec2 offsetMax() const { return position() + sizeDelta_ * (1.0f - pivot_); }
    void offsetMax(Vec2 offset);

    // Does the Layout above it pass it over?
    bool ignoresLayout = false;

    FIELDS(anchorMin, anchorMax, pivot, size, sizeDelta, position, offsetMin, offsetMax, ignoresLayout)

    // In the object's own coordinates.
    Rect rect() const;
    // In the world: bottom left, top left, top right, bottom right.
    Corners corners() const;
    // Does it cover this point of the world? Never while it is flat.
    bool Contains(Vec2 world) const;
    // Where a point of the screen lies on it, in the object's own coordinates.
    Vec2 FromScreen(Vec2 screen) const;

    // The one of an object, which gets one when it has none.
    static UiRect& Of(SceneObject& object);

    void OnNewParent() override;

 private:
    // Takes over what the rectangle above it has become.
    void Follow();
    void LetOthersFollow();
    // Changes what it is made of. Its position stays, and the rectangles below it follow.
    template <class Code>
    void Change(const Code& change);
    // The place between the anchors that `position` counts from, in the parent's coordinates.
    Vec2 anchor() const;

    Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f}, sizeDelta_{100, 100};
    // The rectangle above it, as it was when this one last took its place there.
    Rect around_;
};

}  // namespace engine
