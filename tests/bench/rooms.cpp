#include <cmath>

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

}  // namespace

BENCH(room) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(PageNumber::P003, false);
    while (Function::isLoading()) RunFrame();
    for (int frame = 0; frame < 60; frame++) Frame();

    constexpr double sixtyASecond = 1000 / 60.0;
    report.Time("room", sixtyASecond, Frame);
    report.Time("room_panning", sixtyASecond, Pan);
    Scenes::FindFirst<Sandbox::SunAndMoon>()->Alternate();
    for (int frame = 0; frame < 300; frame++) RunFrame();
    report.Time("room_by_night", sixtyASecond, Frame);
    report.Time("room_panning_by_night", sixtyASecond, Pan);
    Clock::Step(0);
}
