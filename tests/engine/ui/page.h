// A small screen with a canvas on it, and fingers to touch it. Units of the canvas are pixels.
#pragma once

#include <string>

#include "engine/base/clock.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/engine/drawing/small_screen.h"

class Page : public SmallScreen {
 protected:
    Page() {
        engine::Clock::Step(1.0 / 60);
        camera->object().tag = "MainCamera";
        engine::SceneObject::Create("EventSystem")->Add<engine::EventSystem>();
        canvas->mode(engine::CanvasMode::Camera);
    }

    // An element that covers this part of its parent, counted from the bottom left.
    template <class T = engine::Image>
    static T* Lay(const std::string& name, engine::Rect place, engine::SceneObject& parent,
                  engine::Color color = {}) {
        T* element = engine::SceneObject::Create(name, &parent)->template Add<T>();
        auto& rect = engine::UiRect::Of(element->object());
        rect.anchorMin({0, 0});
        rect.anchorMax({0, 0});
        rect.offsetMin(place.min);
        rect.offsetMax(place.max);
        if constexpr (requires { element->color; }) element->color = color;
        return element;
    }

    static void Press(engine::Vec2 at) {
        engine::Fingers::Press({}, at);
        engine::RunFrame();
    }
    static void Move(engine::Vec2 to) {
        engine::Fingers::Move({}, to);
        engine::RunFrame();
    }
    static void Release() {
        engine::Fingers::Release({});
        engine::RunFrame();
    }
    static void Tap(engine::Vec2 at) {
        Press(at);
        Release();
    }

    engine::Canvas* canvas = engine::SceneObject::Create("Canvas")->Add<engine::Canvas>();
};
