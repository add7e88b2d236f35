#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "game/frame/pages/function.h"
#include "game/props/magic_room/broom_custom_action.h"
#include "game/props/magic_room/magic_carpet_action_after_click_slot.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game;
using namespace game::Sandbox;

// All that can fly does, in view of the pot.
BENCH(magic_room) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(PageNumber::P007, false);
    while (Function::isLoading()) RunFrame();

    const auto frame = [] {
        RunFrame();
        bench::UnseenScreen::Finish();
    };
    report.Time("magic_room", 1000 / 60.0, frame);

    const auto& broom = Scenes::Find("Broom")->Need<BroomCustomAction>();
    broom.object().worldPosition(Vec2(0, -3));
    broom.Need<SandboxObject>().interactiveLockers.clear();
    broom.slot->onClick()();
    Scenes::Find("MagicCarpet")->Need<MagicCarpetActionAfterClickSlot>().slot->onClick()();
    for (int i = 0; i < 120; i++) RunFrame();
    report.Time("magic_room_flying", 1000 / 60.0, frame);
    Clock::Step(0);
}
