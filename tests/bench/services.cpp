#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/app/frame.h"
#include "engine/base/files.h"
#include "engine/network/reachability.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"
#include "game/services/analytics/broken_network_log.h"
#include "game/services/ktasc_helper.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::KTASCHelper;
using game::Sablecrest::BrokenNetworkLog;

namespace {

// The longest of as many frames as it takes until that is so.
template <class Question>
double LongestFrameUntil(const Question& question) {
    double longest = 0;
    while (!question()) {
        longest = std::max(longest, bench::MillisecondsOf(RunFrame));
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return longest;
}

}  // namespace

BENCH(services) {
    const bench::UnseenScreen screen(960, 540);
    Resources::Open(bench::ProgramFolder() / "package");
    const TemporaryFolder data;
    DataFolder::Open(data.path);
    Preferences::Open(data.path / "preferences.json");
    world::Reset();

    // Few are taken before somebody allows sending; the 50 that wait are the work.
    KTASCHelper& helper = *KTASCHelper::Instance();
    const double events = bench::MillisecondsOf([&] {
        while (helper.ReuseDelaySCEvents().size() < 50) KTASCHelper::Track("leave", {"P003", 12.5});
    });
    report.Print("track_event", events / 50, "ms", 0.05);
    report.Time("track_event_in_vain", 0.005, [] { KTASCHelper::Track("leave", {"P003", 12.5}); });

    // Ten thousand messages of a kilobyte are read, and written after one more.
    const std::string message = "{\"$uid\":\"" + std::string(1000, 'x') + "\"}";
    std::string file = message;
    for (int i = 1; i < 10000; i++) file += BrokenNetworkLog::_SPLIT_MARK + message;
    WriteFile(BrokenNetworkLog::SaveFilePath(), file);
    world::Reset();
    KTASCHelper::Instance();
    BrokenNetworkLog::AddNewLog("{\"last\":1}");
    const auto isWritten = [] {
        const std::string kept = ReadFile(BrokenNetworkLog::SaveFilePath()).value_or("");
        return kept.ends_with("{\"last\":1}");
    };
    report.Print("longest_frame_10000_messages", LongestFrameUntil(isWritten), "ms", 4);
    world::Reset();
}
