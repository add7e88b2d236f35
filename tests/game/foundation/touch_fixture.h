// Fingers on buttons that write down what they are told.
#pragma once

#include <map>
#include <string>
#include <utility>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/scene/world.h"
#include "game/foundation/touch_event_trigger.h"

namespace game {

using namespace engine;

// Two buttons, A and B, on a screen of 1920 by 1080.
class TouchTest : public testing::Test {
 protected:
    TouchTest() {
        world::Reset();
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        camera = eye->Add<Camera>();
    }
    ~TouchTest() override {
        for (int finger : {0, 1}) Release(finger);
        world::Reset();
    }

    static SceneObject& MakeButton(const std::string& name, Vec2 place) {
        SceneObject* button = SceneObject::Create(name);
        button->localPosition(place);
        button->Add<BoxCollider>();
        return *button;
    }
    // Writes down what it tells, as "A:began0".
    TouchEventTrigger& Listen(SceneObject& button) {
        TouchEventTrigger& trigger = TouchEventTrigger::Get(button);
        const auto write = [this](const char* what) {
            return [this, what](SceneObject& sender, TouchEventData& touch) {
                last = touch;
                told += sender.name() + ":" + what + std::to_string(touch.pointerId) + " ";
            };
        };
        trigger.onTouchBegan.Add(write("began"));
        trigger.onTouchMoved.Add(write("moved"));
        trigger.onTouchEnded.Add(write("ended"));
        trigger.onClick.Add(write("click"));
        return trigger;
    }

    void Press(int finger, Vec2 world) {
        Fingers::Press({FingerSource::Script, finger}, places[finger] = camera->ToScreen(world));
        RunFrame();
    }
    void MoveBy(int finger, Vec2 pixels) {
        Fingers::Move({FingerSource::Script, finger}, places[finger] += pixels);
        RunFrame();
    }
    static void Release(int finger) {
        Fingers::Release({FingerSource::Script, finger});
        RunFrame();
    }
    std::string Told() { return std::exchange(told, ""); }

    Camera* camera;
    std::map<int, Vec2> places;
    std::string told;
    TouchEventData last;
};

}  // namespace game
