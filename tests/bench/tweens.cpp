#include <vector>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/bench/bench.h"

using namespace engine;

namespace {

constexpr int count = 1000;

// What the tweens do, done by hand.
struct PlainMove {
    SceneObject* object;
    Vec2 from, to;
    float time, length;

    void Step(float delta) {
        time += delta;
        object->localPosition(from + (to - from) * Eased(defaultEase, time / length));
    }
};

}  // namespace

BENCH(tweens) {
    ResetTweens();
    world::Reset();
    Clock::Reset();
    Clock::Step(1.0 / 60);
    Clock::BeginFrame();

    // Long enough that none ends while it is measured.
    constexpr float length = 1e5f;
    std::vector<PlainMove> moves;
    for (int i = 0; i < count; i++) {
        SceneObject* object = SceneObject::Create("Butterfly");
        const Vec2 to(i, -i);
        MoveTo(object, to, length);
        moves.push_back({object, {0, 0}, to, 0, length});
    }

    constexpr int frames = 20;
    report.Ratio(
        "1000_tweens", 6,
        [] {
            for (int i = 0; i < frames; i++) StepTweens();
        },
        [&] {
            for (int i = 0; i < frames; i++)
                for (PlainMove& move : moves) move.Step(Clock::Delta());
        });
    report.Time("1000_tweens_begun_and_killed", bench::noLimit, [&] {
        for (PlainMove& move : moves) MoveTo(move.object, move.to, length).Id("brief").OnComplete([] {});
        KillTweens("brief");
        StepTweens();
        EmptyGraveyard();
    });

    ResetTweens();
    world::Reset();
    EmptyGraveyard();
}
