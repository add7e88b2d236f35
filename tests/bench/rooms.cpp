#include <cmath>
#include <string>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/storage/resources.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game;

namespace {

// Whole frames, drawn to the end.
void Frame() {
    RunFrame();
    bench::UnseenScreen::Finish();
}

// The view goes to and fro.
void Pan() {
    static int frame = 0;
    Sandbox::SandboxCameraController::instance()->normalizedPosition(
        {0.5f + 0.3f * std::sin(static_cast<float>(++frame) / 30), 0.5f});
    Frame();
}

// By day and by night, at rest and while the view moves.
void Measure(bench::Report& report, PageNumber page, const std::string& name) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(page, false);
    while (Function::isLoading()) RunFrame();
    // The view sweeps over the town first.
    for (int frame = 0; frame < 480; frame++) RunFrame();

    constexpr double sixtyASecond = 1000 / 60.0;
    const auto rest = [&](const std::string& figure) {
        // What stands still is known after some frames, and no longer drawn.
        for (int frame = 0; frame < 20; frame++) Frame();
        report.Time(figure, sixtyASecond, Frame);
    };
    rest(name);
    report.Time(name + "_panning", sixtyASecond, Pan);
    Scenes::FindFirst<Sandbox::SunAndMoon>()->Alternate();
    for (int frame = 0; frame < 300; frame++) RunFrame();
    rest(name + "_by_night");
    report.Time(name + "_panning_by_night", sixtyASecond, Pan);
    Clock::Step(0);
}

}  // namespace

BENCH(room) { Measure(report, PageNumber::P003, "room"); }
BENCH(map) { Measure(report, PageNumber::P001, "map"); }
