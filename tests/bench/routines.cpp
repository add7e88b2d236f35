#include "engine/motion/routine.h"

#include <functional>
#include <vector>

#include "engine/base/clock.h"
#include "engine/motion/scheduler.h"
#include "engine/scene/scene_object.h"
#include "tests/bench/bench.h"

namespace engine {

namespace {

class Sleeper : public Component {
 public:
    int turns = 0;

    Routine Sleep() { co_await Seconds(1e9); }
    Routine Turn() {
        while (true) {
            turns++;
            co_await NextFrame();
        }
    }
};
COMPONENT(Sleeper, "Bench.Sleeper");

void RunRoutines() {
    Clock::BeginFrame();
    scheduler::Resume();
}

}  // namespace

BENCH(routines) {
    Sleeper& sleeper = *SceneObject::Create("Sleeper")->Add<Sleeper>();

    for (int i = 0; i < 10'000; i++) sleeper.Start(sleeper.Sleep());
    report.Time("10000_sleeping_routines", 0.05, RunRoutines);
    sleeper.StopRoutines();

    constexpr int frames = 100;
    std::vector<std::function<void()>> functions;
    for (int i = 0; i < 1000; i++) {
        sleeper.Start(sleeper.Turn());
        functions.push_back([&sleeper] { sleeper.turns++; });
    }
    report.Ratio(
        "1000_waking_routines", 10,
        [] {
            for (int i = 0; i < frames; i++) RunRoutines();
        },
        [&] {
            for (int i = 0; i < frames; i++)
                for (const std::function<void()>& function : functions) function();
        });
    sleeper.StopRoutines();
}

}  // namespace engine
