// A page of the game that popups can lie on, for tests. A frame takes a twentieth of a second.
#pragma once

#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "engine/ui/canvas.h"

class PopupPage : public testing::Test {
 protected:
    PopupPage() {
        using namespace engine;
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        Clock::Step(0.05);
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        SceneObject::Create("EventSystem")->Add<EventSystem>();
        // Nothing that lies on it would feel a finger.
        SceneObject::Create("Curtain")->Add<Canvas>()->touchable = false;
        SceneObject::Create("PopupUI")->Add<Canvas>();
    }
    ~PopupPage() override {
        engine::Clock::Step(0);
        engine::world::Reset();
    }

    static void Wait(double seconds) {
        for (const double end = engine::Clock::Now() + seconds; engine::Clock::Now() < end - 0.01;)
            engine::RunFrame();
    }
    // Something on a canvas, or else in the world.
    static void Tap(const engine::SceneObject* object) {
        ASSERT_TRUE(object);
        const auto* canvas = object->GetAbove<engine::Canvas>();
        const engine::Vec2 place = object->worldPosition();
        engine::Fingers::Press({engine::FingerSource::Script, 0},
                               canvas ? canvas->ToScreen(place) : engine::Camera::Main()->ToScreen(place));
        engine::RunFrame();
        engine::Fingers::Release({engine::FingerSource::Script, 0});
        engine::RunFrame();
    }
};
