#include <algorithm>

#include <fmt/format.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "game/frame/pages/function.h"
#include "game/props/magic_room/broom_custom_action.h"
#include "game/props/magic_room/magic_carpet_action_after_click_slot.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game;
using namespace game::Sandbox;

namespace {

SandboxBehaviour& Contact(SandboxSlot& slot, SandboxObject& thing) {
    return *SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(slot, thing);
}

}  // namespace

// All that can fly does, in view of the pot, and six people change their colour at once.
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

    // Two tubes fall in, one after the other, and a new one comes out.
    const auto tube = [](int number) -> SandboxObject& {
        return Scenes::Find(fmt::format("SkinColorTube_P007_{:03}", number))->Need<SandboxObject>();
    };
    SandboxSlot& pot = *Scenes::Find("Pot")->Need<SandboxObject>().FindSlot("Mouth");
    const auto worstFrame = [](int frames) {
        double worst = 0;
        for (int i = 0; i < frames; i++) worst = std::max(worst, bench::MillisecondsOf(RunFrame));
        return worst;
    };
    Contact(pot, tube(1)).Start();
    for (int i = 0; i < 180; i++) RunFrame();
    const double usual = worstFrame(180);
    Contact(pot, tube(7)).Start();
    report.Print("magic_room_new_tube", worstFrame(300) - usual, "ms", 8);

    std::vector<SandboxObject*> people;
    for (int i = 0; i < 6; i++) {
        people.push_back(SandboxObjectManager::CreateObject(
            fmt::format("Contents/Common/Prefabs/Npc/Npc{:03}", i + 1), &SandboxWorld::instance()->object()));
        people.back()->localPosition({static_cast<float>(i) * 2.5f - 6, 1});
    }
    for (int i = 0; i < 300; i++) RunFrame();
    const auto color = [&](int number) {
        for (SandboxObject* each : people) Contact(*each->FindSlot("ParticleHair"), tube(number)).Enter();
    };
    report.Print("magic_room_coloring", bench::MillisecondsOf([&] {
                     color(2);
                     frame();
                 }),
                 "ms", 1000 / 60.0);
    // What sparkles around them lasts for a second.
    int frames = 0;
    report.Time("magic_room_colored", 1000 / 60.0, [&] {
        if (frames++ % 60 == 0) color(3 + frames / 60 % 2);
        frame();
    });
    Clock::Step(0);
}
