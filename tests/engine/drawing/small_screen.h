// A small screen, and pictures on it whose pixels are read back.
#pragma once

#include <utility>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"

inline constexpr engine::Color32 clear{0, 0, 0, 0}, black{0, 0, 0, 255}, white{255, 255, 255, 255},
    red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255}, yellow{255, 255, 0, 255};

// Two units wide and one high, so that each picture pixel is one on the screen.
class SmallScreen : public testing::Test {
 protected:
    SmallScreen() {
        engine::Screen::Open(engine::ScreenKind::Offscreen, 200, 100, "test");
        engine::Scenes::CreateEmpty("test");
        // The first object in the scene, so it has index 0 in the tree; the checks of drawing
        // order count on this.
        camera = engine::SceneObject::Create("Camera")->Add<engine::Camera>();
        // Half the height in units: 100 pixels show one unit, and the origin is at pixel (100,
        // 50).
        camera->size = 0.5f;
    }
    ~SmallScreen() override {
        // The scene goes before the screen, the reverse of how they were made.
        engine::world::Reset();
        engine::Screen::Close();
    }

    // Sprites made this way have 100 pixels to a unit and their middle at the place, which counts
    // from the parent if there is one.
    static engine::SpriteRenderer* Put(engine::Picture picture, engine::Vec3 place,
                                       engine::SceneObject* parent = nullptr) {
        engine::SceneObject* object = engine::SceneObject::Create("Sprite", parent);
        object->localPosition(place);
        auto* renderer = object->Add<engine::SpriteRenderer>();
        renderer->sprite = engine::Sprite::Create(engine::Texture::Create(std::move(picture)));
        return renderer;
    }

    // Draws a new frame first, so changes made since the last one are seen. Rows count from the
    // bottom.
    static engine::Color32 PixelAt(int x, int y) {
        engine::RunFrame();
        return engine::Screen::Read().At(x, y);
    }

    engine::Camera* camera;
};
