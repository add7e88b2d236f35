// What one finger does, from its press to its release.
#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/base/object.h"
#include "engine/base/ref.h"
#include "engine/pointer/hit.h"

namespace engine {

class SceneObject;

// All that a finger touches gets the same record, which follows the finger. A Ref to it holds for as long as
// anybody has one, also when the finger has long gone.
class PointerEvent final : public Object {
 public:
    // Each press begins a new one.
    static Ref<PointerEvent> Create(int finger, Vec2 position);

    // The finger's id; the wheel of the mouse has none.
    const int finger;
    static constexpr int noFinger = -1;

    // Screen pixels from the bottom left. The movement is what came since the last frame.
    Vec2 position, pressPosition, movement{0, 0};
    // How far the wheel was turned; y grows away from the hand.
    Vec2 scroll{0, 0};

    // What lies under the finger now.
    Hit hit;
    // Who took the press, and gets the release and the click.
    Ref<SceneObject> pressed;
    // Who takes the drag, and whether it has begun. It ends after the click.
    Ref<SceneObject> dragged;
    bool dragging = false;
    // May a click follow at the release?
    bool canClick = true;
    // Is the finger up? It also counts as up when the event system was switched off.
    bool released = false;

    std::string Describe() const override;

 private:
    friend class InputModule;

    PointerEvent(int itsFinger, Vec2 itsPosition);

    // Who was told that the finger came, and who will be told that it left.
    Ref<SceneObject> entered_, left_;
};

}  // namespace engine
