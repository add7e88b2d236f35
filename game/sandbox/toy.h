// What children play with, and they themselves: it grows a little while a finger carries it, and stands where
// it is put down.
#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/pointer/handlers.h"

namespace game::Sandbox {

using namespace engine;

// Comes after a Draggable on its object, and stands on the lower edge of its BoxCollider. Ground is what has
// a collider and the tag "Ground".
class Toy final : public Component, public HandlesDown, public HandlesUp {
 public:
    // It has come to stand on the ground.
    Event<> onLand;

    void OnCreate() override;
    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

 private:
    bool held() const;
    // Lets it fall to the ground, and fetches it back when nobody could see it any more.
    void PutDown();
    void Land(float ground);

    Vec2 scale_{1, 1};
    // What could be seen of the world when it was put down.
    Rect view_;
};

}  // namespace game::Sandbox
