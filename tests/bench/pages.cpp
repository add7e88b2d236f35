#include <algorithm>
#include <chrono>
#include <functional>
#include <thread>

#include "engine/app/frame.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "game/frame/buttons/button_base.h"
#include "game/frame/pages/function.h"
#include "game/painting/doodling_scene_info.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

namespace {

// In real time, on a screen that shows at most sixty pictures a second.
double SecondsWhile(const std::function<bool()>& goesOn) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    while (goesOn()) {
        const auto nextFrame = Clock::now() + std::chrono::microseconds(16667);
        RunFrame();
        bench::UnseenScreen::Finish();
        std::this_thread::sleep_until(nextFrame);
    }
    return std::chrono::duration<double>(Clock::now() - start).count();
}

double SecondsTo(game::PageNumber page) {
    game::Function::GotoPage(page);
    return SecondsWhile(game::Function::isLoading);
}

}  // namespace

BENCH(page_switch) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RunFrame();

    // Four times the white sheet, the curtain up and down, and a moment for the page to settle.
    constexpr double waits = 4 * 0.35 + 2 * 0.3 + 0.25;
    double longest = 0;
    using enum game::PageNumber;
    for (const game::PageNumber page : {P001, P003, P004, P005, P006, P007})
        longest = std::max(longest, SecondsTo(page));
    report.Print("page_switch_beyond_waits", (longest - waits) * 1000, "ms", 500);

    auto& painting = game::DoodlingSceneInfo::Instance();
    painting.index = 1;
    report.Print("painting_page_beyond_waits", (SecondsTo(P008) - waits) * 1000, "ms", 1000);
    // All four parts are saved, also those without a stroke.
    painting.savePainterCanvas = true;
    Scenes::Find("Home")->Need<game::ButtonBase>().Invoke();
    const double leaving = SecondsWhile([] { return !game::Function::isLoading(); });
    report.Print("painting_page_left", leaving * 1000, "ms", 1000);
}
