// Moves the view over a world that is wider than the screen. The child pushes it where there is nothing else,
// and it slides on for a while; it also moves on when a thing is carried to its edge.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/corners.h"
#include "engine/pointer/pointer_event.h"
#include "engine/scene/component.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

// Sits on an object of its own below the world, which stands for all that can be seen.
class SandboxCameraController final : public Component, public IObjectSerializable {
 public:
    // That of the current scene; null when it has none.
    static SandboxCameraController* instance() { return instance_.get(); }

    // How fast it may slide, in units per second, and how much it loses of that in each.
    float maxSpeed = 50;
    Vec2 deceleration{100, 100};
    // How far the world rises when the cart with the people comes.
    float npcListDownOffset = 3;

    FIELDS(maxSpeed, deceleration, npcListDownOffset)

    // Where the view is in the world: from 0 0 at the bottom left to 1 1 at the top right.
    Vec2 normalizedPosition() const { return normalizedPosition_; }
    void normalizedPosition(Vec2 position);
    Event<Vec2> onNormalizedPositionChanged;
    // Where it would be with that place of the world in its middle, as far as it can go there.
    Vec2 Towards(float x) const;

    // What there is to see.
    Corners worldCorners() const;
    Rect world() const { return BoundsOf(worldCorners()); }
    // Does the child push it?
    bool isDragging() const { return static_cast<bool>(finger_); }

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnLateFrame() override;
    int latePriority() const override { return late::camera; }

    void Serialize() override;
    void Deserialize() override;

 private:
    void BeginPan(PointerEvent& event);
    void Pan(PointerEvent& event);
    void EndPan(PointerEvent& event);
    static void ClickWhatIsPulled(PointerEvent& event);
    void Click();
    void OnNpcListOpenChanged(bool isOpen);

    // What it does each frame, in this order.
    void Slide();
    void Normalize();
    void PlaceCamera();
    void SaveWhenStill();

    // How far the view can go: how much larger the world is.
    Vec2 span() const;

    static inline Ref<SandboxCameraController> instance_;

    // Whose finger pushes it.
    Ref<PointerEvent> finger_;
    Vec2 normalizedPosition_{0, 0};
    // Its middle.
    Vec2 cameraPosition_{0, 0};
    Vec2 slideVelocity_{0, 0};
    float slideTime_ = 0;

    // What is carried, and how far on the right of the view it was last, from 0 to 1.
    bool isFocused_ = false, isAnyoneFocusedCurrentFrame_ = false;
    float focusRatio_ = 0.5f;

    bool shouldSave_ = false;
    float saveWaitTime_ = 0;
    // -1 while the cart is there, 1 when it has gone, 0 before it ever came.
    int cameraDir_ = 0;
};

}  // namespace game::Sandbox
