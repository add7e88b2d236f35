// Lets a child pick up a sprite with one finger, carry it through the world and drop it.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"

namespace engine {

ENUM_NAMES(Ease, Linear, InSine, OutSine, InQuad, OutQuad, InCubic, OutCubic, InQuint, InBack, OutBack, Flash)

}

namespace game::PVLibraryTarnUGUI {

using namespace engine;

// What feels whether something lies under the sprite.
enum class TriggerType { Point, Circle, Range };
ENUM_NAMES(TriggerType, Point, Circle, Range)

// How it goes back when it is let go.
enum class DragBackEffect {
    None,
    Immediately,
    TweenPosition,
    TweenScale,
    ScaleDestroy,
    FadeOutDestroy,
    Destroy
};
ENUM_NAMES(DragBackEffect, None, Immediately, TweenPosition, TweenScale, ScaleDestroy, FadeOutDestroy,
           Destroy)

// Sits beside the collider that is grabbed. A second finger holds the drag until it is lifted.
class SpriteDrag final : public Component {
 public:
    using Action = Event<SpriteDrag&>;
    using DragValidCheck = Event<bool& /*mayBegin*/>;

    // What moves; its own object when there is none.
    Ref<SceneObject> dragTarget;
    // The main camera when there is none.
    Ref<Camera> rayCastCamera;
    // What is felt at the press, and under the trigger: a bit for each layer.
    uint32_t dragRayCastMask = ~0u, dropRayCastMask = ~0u;
    // Can't it be grabbed through the interface, or through what lies above it?
    bool dragCheckUGUI = true, dragIgnoreTop = true;
    // Does only the topmost thing under the trigger hear of it?
    bool dropIgnoreBottom = true;

    // Is it held that far from the finger, instead of where it was grabbed?
    bool isDragOriginPoint = false;
    Vec2 dragOffset{0, 0};
    // What changes while it is carried: its z, size, angle and place in the drawing order.
    float dragOffsetZ = 0, dragChangeScale = 1, dragChangeRotate = 0;
    std::string dragSortLayerName;
    int dragChangeOrder = 0;

    // The middle of the trigger; what moves when there is none.
    Ref<SceneObject> triggerPos;
    TriggerType triggerType = TriggerType::Point;
    // Of a circle, and half the size of a range.
    float triggerRadius = 0.5f;
    Vec2 triggerRange{0.5f, 0.5f};

    // Things under the trigger get these messages with the SceneObject* that is carried, and then its own
    // object gets them with a std::vector<Collider*> of what lies there. When nothing does, it hears the
    // second one, without a record.
    bool sendHoverEvent = false;
    std::string onHoverMethodName = "OnHover", onHoverOutMethodName = "OnHoverOut",
                onDropMethodName = "OnDrop";

    bool releaseAutoBack = false;
    DragBackEffect backEffect = DragBackEffect::None;
    float backDuring = 0.5f;
    Ease tweenEase = Ease::Linear;

    Action OnPrevBeginDragAction, OnBeginDragAction, OnDragAction, OnEndDragAction;
    Action OnTweenStartAction, OnTweenBackAction;
    // May a drag begin? Asked in each frame until it does; the last answer counts.
    DragValidCheck DragValidCheckEvent;

    FIELDS(dragTarget, rayCastCamera, dragRayCastMask, dropRayCastMask, dragCheckUGUI, dragIgnoreTop,
           dropIgnoreBottom, isDragOriginPoint, dragOffset, dragOffsetZ, dragChangeScale, dragChangeRotate,
           dragSortLayerName, dragChangeOrder, triggerPos, triggerType, triggerRadius, triggerRange,
           sendHoverEvent, onHoverMethodName, onHoverOutMethodName, onDropMethodName, releaseAutoBack,
           backEffect, backDuring, tweenEase)

    // When the finger came down, in real seconds since the start, and where on the screen.
    double mouseDownTime() const { return m_downTime; }
    Vec2 mousePressPosition() const { return m_mousePressPosition; }
    bool isDragging() const { return m_isDragging && m_isDown; }
    // From the trigger to what moves.
    Vec3 orginToTriggerOffset() const;
    bool canDrag() const { return m_canDrag; }
    // False drops it on the spot, and nobody hears of it.
    void canDrag(bool can);

    // Back to how it was at the start.
    void SetDefaultPosition();
    void SetDefaultRotation();
    void SetDefaultScale();
    // Back to where the last drag began, in the way of `backEffect`.
    void BackPosition();

    void OnEnable() override { LetGo(); }
    void OnDisable() override { LetGo(); }
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;

 private:
    void LetGo() { m_isDown = m_isDragging = false; }
    void Press(Vec2 screen);
    bool IsTouchedAt(Vec2 world) const;
    void BeginDrag(Vec2 finger);
    void Drag(Vec2 finger);
    void Release();

    // Brings it nearer, and its sprites where they are drawn while it is carried; and back.
    void Lift();
    void Lower();
    // As it was before the drag.
    void PutBack();
    // Ends a way back, after which it can be grabbed again. It also ends when a page change kills its tweens.
    void Arrive();
    void DestroyTarget();

    const SceneObject& trigger() const { return triggerPos ? *triggerPos : *dragTarget; }
    std::vector<Collider*> FindUnderTrigger() const;
    void TellFound(const std::vector<Collider*>& found, const std::string& message);

    bool m_isDown = false, m_isDragging = false, m_canDrag = true;
    double m_downTime = 0;
    Vec2 m_mousePressPosition{0, 0};
    // Which part of the way to the finger it goes in a frame.
    float m_dragMoveDamp = 0;
    // How it was at the start, and before this drag.
    Vec3 m_defaultPosition{0, 0, 0}, m_cachePosition{0, 0, 0};
    float m_defaultRotation = 0, m_cacheRotation = 0;
    Vec2 m_defaultScale{1, 1}, m_cacheScale{1, 1};
    // From the finger to where it is held.
    Vec2 m_dragOffset{0, 0};
    std::string m_sortLayerName;
    // Is it nearer, larger or turned? Also while it hangs where it was dropped on the spot.
    bool isLifted_ = false, isScaled_ = false, isTurned_ = false;
    // Brings it where it came from.
    Tween wayBack_;
};

}  // namespace game::PVLibraryTarnUGUI
