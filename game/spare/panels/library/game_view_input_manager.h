// Tells things in the world what the first finger does on them, by messages: "OnDown", "OnMove", "OnUp",
// "OnClick", and "OnClickNone" where nothing lies. Each brings a TouchEvent.
#pragma once

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

// Points lie in the world.
struct TouchEvent {
    Vec2 pressPosition{0, 0}, position{0, 0};
    // The latest step.
    Vec2 delta{0, 0};
    // What lay under the finger when it came down, and what lies there now.
    Ref<SceneObject> pressObject, pointerOnObject;
};

class GameViewInputManager final : public Component {
 public:
    // Does nothing count while the finger is on the interface?
    bool isCheckOnUGUI = true;
    // Which objects are felt, a bit for each layer.
    uint32_t layerMask = ~0u;
    // The main camera when there is none.
    Ref<Camera> raycastCamera;
    // Gets all messages instead of what is touched.
    Ref<SceneObject> messageReceiver;
    // The longest press that is a click, in seconds.
    float clickDelta = 0.5f;

    FIELDS(isCheckOnUGUI, layerMask, raycastCamera, messageReceiver, clickDelta)

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void Press(Vec2 place);
    void Release(Vec2 place);
    void Move(Vec2 place);
    // What lies on top there, or null.
    SceneObject* ObjectAt(Vec2 place) const;
    void Send(std::string_view message) const;

    bool m_isTouchDown = false;
    double m_touchTimeDelta = 0;
    TouchEvent m_event;
};

}  // namespace game::PVLibraryTarnUGUI
