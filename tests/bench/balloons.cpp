#include <cmath>

#include "engine/base/log.h"
#include "engine/storage/resources.h"
#include "game/props/party/hard_stick.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/game/sandbox/play_world.h"

using namespace game::Sandbox;

// A bunch of five that is shaken, in a room where nothing else is.
BENCH(balloons) {
    LogSwitch(false);
    PlayWorld room;
    Resources::Open(bench::ProgramFolder() / "package");
    SandboxObject& bunch = *SandboxObjectManager::CreateObject(
        "Contents/P005Party/Prefabs/Building/BalloonBunch.prefab", &room.world->object());
    for (HardStick* stick : bunch.object().GetAllBelow<HardStick>()) stick->BeginDrag = true;
    float time = 0;
    report.Time("balloons_in_motion", 0.3, [&] {
        bunch.localPosition({std::sin(time += 0.1f) * 4, 2});
        RunFrame();
    });
    LogSwitch(true);
}
