// A thing that a finger picks up and carries.
#pragma once

#include "engine/pointer/handlers.h"

namespace game::Sandbox {

using namespace engine;

// Lies in front of everything else while it is held. Several can be carried at once.
class Draggable final : public Component, public HandlesDown, public HandlesUp, public HandlesDrag {
 public:
    // Does a finger carry it?
    bool held() const { return bool(finger_); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDisable() override;

 private:
    void LetGo();

    // What holds it, and how far from the finger its own place is.
    Ref<PointerEvent> finger_;
    Vec2 grip_{0, 0};
    // Its z while nothing holds it.
    float depth_ = 0;
};

}  // namespace game::Sandbox
