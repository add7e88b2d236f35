#include "engine/drawing/text_renderer.h"

#include <string>

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

// A page full of texts that stay, and a number that changes in each frame.
BENCH(texts) {
    const bench::UnseenScreen screen;
    Camera* camera = SceneObject::Create("Camera")->Add<Camera>();
    camera->background = {1, 1, 1, 1};
    const Ref<Font> font = new Font({"Quicksand-Bold.ttf"}, 0.025f);
    const auto write = [&](const char* letters, float y) {
        auto* text = SceneObject::Create("Text")->Add<TextRenderer>();
        text->text = letters;
        text->font = font;
        text->object().localPosition(Vec2(0, y));
        return text;
    };
    for (int i = 0; i < 50; i++) write("Good night, Milo! Shall we play again?", i * 0.2f - 5);
    report.Time("texts_50_unchanged", 0.05, [&] { camera->Draw(); });

    TextRenderer* counter = write("", 0);
    int count = 10'000;
    report.Time("text_counter_frame", 1, [&] {
        counter->text = std::to_string(++count);
        Camera::DrawAll();
        screen.Finish();
        EmptyGraveyard();
    });
}
