#include "game/sandbox/draggable.h"

#include "engine/ui/canvas.h"

namespace game::Sandbox {

namespace {

// So much nearer is what is held.
constexpr float lift = 10;

void SetDepth(SceneObject& object, float z) { object.localPosition(Vec3(Vec2(object.localPosition()), z)); }

}  // namespace

COMPONENT(Draggable, "Sandbox.Draggable");

void Draggable::OnPointerDown(PointerEvent& event) {
    if (finger_) return;
    finger_ = event;
    grip_ = Vec2(object().worldPosition()) - Canvas::ToWorld(object(), event.position);
    depth_ = object().localPosition().z;
    SetDepth(object(), depth_ - lift);
}

void Draggable::OnDrag(PointerEvent& event) {
    if (finger_ == &event) object().worldPosition(Canvas::ToWorld(object(), event.position) + grip_);
}

void Draggable::OnPointerUp(PointerEvent& event) {
    if (finger_ == &event) LetGo();
}

void Draggable::OnDisable() { LetGo(); }

void Draggable::LetGo() {
    if (!finger_) return;
    finger_ = nullptr;
    SetDepth(object(), depth_);
}

}  // namespace game::Sandbox
