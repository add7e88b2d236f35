#include <vector>

#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

namespace {

constexpr int count = 10'000, pictures = 100, side = 8;

// Everywhere on the screen.
const std::vector<Vec2> places = [] {
    std::vector<Vec2> all;
    for (int i = 0; i < count; i++)
        all.push_back(Vec2(i * 7919 % 1800 - 900, i * 10007 % 1000 - 500) * 0.01f);
    return all;
}();
// To and fro a little.
Vec2 Drift(int frame) { return Vec2(frame % 40) * 0.01f; }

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
        const Vec2 drift = Drift(frame);
        for (int i = 0; i < count; i++) objects[i]->localPosition(places[i] + drift);
    }
};

// The same corners, worked out from a plain list.
struct PlainConfetti {
    struct Corner {
        Vec2 position, pageUv, uv;
        Color32 color;
    };
    struct Snippet {
        Affine placement;
        Rect place{Vec2(-0.04f), Vec2(0.04f)}, pageUv;
        Color color;
    };
    std::vector<Snippet> snippets{count};
    std::vector<Corner> corners{4 * count};

    void Draw(int frame) {
        const Vec2 drift = Drift(frame);
        Corner* corner = corners.data();
        for (int i = 0; i < count; i++) {
            Snippet& snippet = snippets[i];
            snippet.placement.origin = places[i] + drift;
            const Corners at = CornersOf(snippet.place, snippet.placement);
            const auto& [from, to] = snippet.pageUv;
            const Color32 color = snippet.color;
            *corner++ = {at[0], from, {0, 0}, color};
            *corner++ = {at[1], {from.x, to.y}, {0, 1}, color};
            *corner++ = {at[2], to, {1, 1}, color};
            *corner++ = {at[3], {to.x, from.y}, {1, 0}, color};
        }
        bench::Keep(corners);
    }
};

}  // namespace

BENCH(drawing) {
    const bench::UnseenScreen screen;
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
    report.Time("sprites_10000_frame", bench::noLimit, [&] {
        confetti.Move(frame++);
        Camera::DrawAll();
        screen.Finish();
    });
}
