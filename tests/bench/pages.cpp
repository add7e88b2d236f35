#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/app/frame.h"
#include "engine/storage/resources.h"
#include "game/frame/pages/function.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

namespace {

// In real time, on a screen that shows at most sixty pictures a second.
double SecondsTo(game::PageNumber page) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    for (game::Function::GotoPage(page); game::Function::isLoading();) {
        const auto nextFrame = Clock::now() + std::chrono::microseconds(16667);
        RunFrame();
        bench::UnseenScreen::Finish();
        std::this_thread::sleep_until(nextFrame);
    }
    return std::chrono::duration<double>(Clock::now() - start).count();
}

}  // namespace

BENCH(page_switch) {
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
    // Here all pens paint their samples.
    report.Print("painting_page_beyond_waits", (SecondsTo(P008) - waits) * 1000, "ms", 1000);
}
