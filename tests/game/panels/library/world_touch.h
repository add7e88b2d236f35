// A world with things to touch, on a screen of 1920 by 1080, and fingers.
#pragma once

#include <map>
#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/scene/message.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/foundation/input_tool.h"

class WorldTouch : public testing::Test {
 protected:
    WorldTouch() {
        engine::world::Reset();
        engine::Clock::Step(1.0 / 60);
        engine::SceneObject* eye = engine::SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        camera = eye->Add<engine::Camera>();
    }
    ~WorldTouch() override {
        game::InputTool::isOnUI = false;
        for (int finger : {0, 1}) engine::Fingers::Release({engine::FingerSource::Script, finger});
        for (int i = 0; i < 3; i++) engine::RunFrame();
        engine::world::Reset();
    }

    // A square, one unit wide.
    static engine::SceneObject& Put(const std::string& name, engine::Vec3 place) {
        engine::SceneObject* object = engine::SceneObject::Create(name);
        object->localPosition(place);
        object->Add<engine::BoxCollider>();
        return *object;
    }

    void Press(engine::Vec2 world, int finger = 0) {
        engine::Fingers::Press({engine::FingerSource::Script, finger}, camera->ToScreen(world));
        engine::RunFrame();
    }
    void Move(engine::Vec2 world, int finger = 0) {
        engine::Fingers::Move({engine::FingerSource::Script, finger}, camera->ToScreen(world));
        engine::RunFrame();
    }
    static void Release(int finger = 0) {
        engine::Fingers::Release({engine::FingerSource::Script, finger});
        engine::RunFrame();
    }
    static void Wait(float seconds) {
        for (int i = 0; i < seconds * 60; i++) engine::RunFrame();
    }

    engine::Camera* camera;
};
