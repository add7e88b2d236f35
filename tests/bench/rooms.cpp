#include <filesystem>

#include <GLES3/gl3.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/storage/resources.h"
#include "tests/bench/bench.h"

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
    Painter::Finish();
    glFinish();
}

}  // namespace

BENCH(room) {
    Screen::Open(ScreenKind::Offscreen, 1920, 1080, "bench");
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "package");
    Clock::Step(1 / 60.0);
    Scenes::Load("P003BedRoom");
    Frame();

    constexpr double sixtyASecond = 1000 / 60.0;
    report.Time("room_frame_ms", sixtyASecond, [] {
        Move({"Npc001", "Npc002", "Dog", "SoccerBall"});
        Frame();
    });
    report.Time("room_frame_moving_view_ms", bench::noLimit, [] {
        Move({"MainCamera"});
        Frame();
    });
    world::Reset();
    EmptyGraveyard();
    Screen::Close();
    Clock::Step(0);
}
