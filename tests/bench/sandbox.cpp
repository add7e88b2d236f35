#include "engine/base/log.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "tests/bench/bench.h"
#include "tests/game/sandbox/play_world.h"

using namespace game::Sandbox;

// A room with 300 things, every fifth with a board on which others can stand; six of them lie on each spot.
BENCH(sandbox) {
    LogSwitch(false);
    PlayWorld room;
    for (int i = 0; i < 300; i++) {
        SandboxObject& thing =
            room.Put("Thing", {i % 50 * 0.4f - 9.8f, i / 50 * 1.5f + 0.5f}, {.size = {1.2f, 1.2f}});
        if (i % 5 == 0)
            PlayWorld::AddSlot(thing, "Top", {0, 1.2f}, {1.2f, 1}, SandboxSlot::SlotTag::Platform)
                .maxObjectCount = -1;
    }
    room.AddGround();
    SandboxObject& ball = room.Put("Ball", {0, 10});
    const BehaviourArgs args{.pointerEventData = PointerEvent::Create(0, {0, 0})};
    auto* drag = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*ball.mainSlot(), ball);
    int i = 0;
    report.Time("sandbox_drop_300", 0.5, [&] {
        drag->Start(&args);
        ball.localPosition({i++ % 40 * 0.4f - 8, i % 9 + 1.f});
        drag->End();
    });
    LogSwitch(true);
}
