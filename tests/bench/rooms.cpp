#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/storage/resources.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

namespace {

void Move(std::initializer_list<const char*> names) {
    static int frame = 0;
    const Vec2 step(++frame % 2 ? 0.03f : -0.03f, 0);
    for (const char* name : names) {
        SceneObject& object = *Scenes::Find(name);
        object.localPosition(Vec2(object.localPosition()) + step);
    }
}

// Whole frames, drawn to the end.
void Frame() {
    RunFrame();
    bench::UnseenScreen::Finish();
}

}  // namespace

BENCH(room) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    Clock::Step(1 / 60.0);
    Scenes::Load("P003BedRoom");
    Frame();

    constexpr double sixtyASecond = 1000 / 60.0;
    report.Time("room_frame", sixtyASecond, [] {
        Move({"Npc001", "Npc002", "Dog", "SoccerBall"});
        Frame();
    });
    report.Time("room_frame_moving_view", bench::noLimit, [] {
        Move({"MainCamera"});
        Frame();
    });
    Clock::Step(0);
}
