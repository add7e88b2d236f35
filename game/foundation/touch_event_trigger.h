// Tells how fingers touch an object, and which touches are clicks: a finger that moves too far is none.
//
//     TouchEventTrigger::Get(*button).onClick.Add(this, [this](SceneObject&, TouchEventData&) { Open(); });
#pragma once

#include <limits>
#include <map>
#include <memory>

#include "engine/drawing/camera.h"
#include "engine/pointer/event_system.h"
#include "engine/pointer/handlers.h"

namespace game {

using namespace engine;

// One finger, from its press to its release. Places on the screen are pixels; those in the world lie as deep
// as the object.
struct TouchEventData {
    Vec2 screenPosition{0, 0}, lastScreenPosition{0, 0};
    Vec3 worldPosition{0, 0, 0}, lastWorldPostion{0, 0, 0};
    Vec2 deltaOnScreen{0, 0};
    Vec3 deltaInWorld{0, 0, 0};
    Vec2 touchBeganPositionOnScreen{0, 0};
    Vec3 touchBeganPositionInWorld{0, 0, 0};
    int pointerId = std::numeric_limits<int>::min();
    Ref<PointerEvent> pointerEventData;
    // Has it moved too far for a click, or was it broken off? It stays so, also when the finger comes back.
    bool isDragOut = false;
    // Where it went then: right is 0, up 90, left 180, down -90.
    float dragOutAngle = std::numeric_limits<float>::lowest();
};

class TouchEventTrigger final : public Component, public HandlesDown, public HandlesDrag, public HandlesUp {
 public:
    // By pointer id.
    using TouchEventDataDict = std::map<int, std::shared_ptr<TouchEventData>>;

    // The one of an object, which gets one when it has none.
    static TouchEventTrigger& Get(SceneObject& target);
    // The one that a finger holds. All others hear nothing meanwhile.
    static TouchEventTrigger* current();

    // Who tells where a touch lies in the world: the main camera, if nothing else is said. Without any, no
    // touch counts.
    Ref<Camera> eventCamera() const { return eventCamera_ ? eventCamera_ : Camera::Main(); }
    void eventCamera(Ref<Camera> camera) { eventCamera_ = camera; }

    // How far a finger may move for a click: pixels on a screen that is 1080 high.
    float dragOutThreshold = 10;
    // Does it follow several fingers, or only the first?
    bool multiTouchEnabled = false;

    FIELDS(dragOutThreshold, multiTouchEnabled)

    // Told with the object. A click comes after the end.
    Event<SceneObject&, TouchEventData&> onTouchBegan, onTouchMoved, onTouchEnded, onClick;
    // With multi-touch, told late in each frame in which something happened and fingers remain.
    Event<SceneObject&, const TouchEventDataDict&> onMultiTouchEvent;

    // Drops all who listen to single touches.
    void Clear();
    // Forgets a finger, or all: nobody is told of its end.
    void BreakTouch(int pointerId) { touches_.erase(pointerId); }
    void BreakAllTouchs() { touches_.clear(); }

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void OnCreate() override;
    void OnDisable() override;
    void OnLateFrame() override;

 private:
    Vec3 ToWorld(Vec2 screen) const;
    bool held() const;
    // Ends the touches of fingers that left while it was away.
    void EndLostTouches();

    Ref<Camera> eventCamera_;
    TouchEventDataDict touches_;
    // Since the last late frame.
    bool hasTouchEvents_ = false;
};

}  // namespace game
