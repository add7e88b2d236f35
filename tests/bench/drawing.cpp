#include <vector>

#include <GLES3/gl3.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "tests/bench/bench.h"

using namespace engine;

namespace {

constexpr int count = 10'000, pictures = 100, side = 8;

// Everywhere on the screen, and a little further in each frame.
Vec2 PlaceOf(int number, int frame) {
    const int x = (number * 7919 + frame) % 1920 - 960, y = (number * 104729 + frame) % 1080 - 540;
    return Vec2(x, y) * 0.01f;
}

// Many small sprites, each with another picture than the one before.
struct Confetti {
    std::vector<SceneObject*> objects;
    std::vector<Ref<Sprite>> sprites;
    Camera* camera = SceneObject::Create("Camera")->Add<Camera>();

    Confetti() {
        for (int i = 0; i < pictures; i++) {
            const Color32 color(2 * i, 200 - i, 100, 255);
            sprites.push_back(Sprite::Create(Texture::Create(Picture(side, side, color))));
        }
        for (int i = 0; i < count; i++) {
            objects.push_back(SceneObject::Create("Snippet"));
            objects.back()->Add<SpriteRenderer>()->sprite = sprites[i % pictures];
        }
        // Each picture begins anew, so that what was gathered for the last one need not be drawn.
        camera->background = {1, 1, 1, 1};
    }

    void Move(int frame) {
        for (int i = 0; i < count; i++) objects[i]->localPosition(PlaceOf(i, frame));
    }
};

// The same corners, written one after the other.
struct PlainConfetti {
    struct Corner {
        Vec2 position, cardUv, uv;
        Color32 color;
    };
    struct Snippet {
        Vec2 position;
        Rect uv;
        Color color;
    };
    std::vector<Snippet> snippets{count};
    std::vector<Corner> corners{4 * count};

    void Draw(int frame) {
        constexpr Vec2 half(side / 2 / pixelsPerUnit);
        Corner* corner = corners.data();
        for (int i = 0; i < count; i++) {
            Snippet& snippet = snippets[i];
            snippet.position = PlaceOf(i, frame);
            const Vec2 min = snippet.position - half, max = snippet.position + half;
            const auto& [from, to] = snippet.uv;
            const Color32 color = snippet.color;
            *corner++ = {min, from, {0, 0}, color};
            *corner++ = {{min.x, max.y}, {from.x, to.y}, {0, 1}, color};
            *corner++ = {max, to, {1, 1}, color};
            *corner++ = {{max.x, min.y}, {to.x, from.y}, {1, 0}, color};
        }
        bench::Keep(corners);
    }
};

}  // namespace

BENCH(drawing) {
    Screen::Open(ScreenKind::Offscreen, 1280, 720, "bench");
    Scenes::CreateEmpty("bench");
    Confetti confetti;
    PlainConfetti plain;
    int frame = 0;
    report.Ratio(
        "sprites_10000", 10,
        [&] {
            confetti.Move(frame++);
            confetti.camera->Draw();
        },
        [&] { plain.Draw(frame++); });
    report.Time("sprites_10000_frame_ms", 7, [&] {
        confetti.Move(frame++);
        Camera::DrawAll();
        glFinish();
    });
    world::Reset();
    EmptyGraveyard();
    Screen::Close();
}
