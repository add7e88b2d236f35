#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "game/developer/daddy.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

// The developers' console with a long log.
BENCH(console) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    const auto daddy = game::TarnToolBag::WhoIsYourDaddy::Daddy::Instance();
    LogSwitch(false);
    const double logging = bench::MillisecondsOf([] {
        for (int i = 0; i < 100'000; i++) Log("<color=#00ff00>line</color> {}: Npc001 took the kite", i);
    });
    report.Print("log_line_recorded", logging / 100'000, "ms", 0.02);
    daddy->isOpen = daddy->isLogWindowOpen = true;
    RunFrame();
    report.Time("console_100000_lines_frame", 2, [&] {
        RunFrame();
        screen.Finish();
    });
    LogSwitch(true);
}
