#include <algorithm>

#include <fmt/format.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/pages/function.h"
#include "game/props/party/audio_map_data_handler.h"
#include "game/props/party/change_stage.h"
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

SandboxObject& Make(const std::string& path, Vec2 place) {
    SandboxObject* thing = SandboxObjectManager::CreateObject(path, &SandboxWorld::instance()->object());
    thing->localPosition(place);
    return *thing;
}

void Fill(SandboxObject& cup, SandboxObject& bottle) {
    SandboxBehaviourManager::GetBehaviour(*BehaviourType::Named("Sandbox.SandBoxBehaviorContact"),
                                          *cup.mainSlot(), bottle)
        ->Enter();
}

}  // namespace

BENCH(party) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(PageNumber::P005, false);
    while (Function::isLoading()) RunFrame();
    const auto frame = [] {
        RunFrame();
        bench::UnseenScreen::Finish();
    };
    for (int i = 0; i < 60; i++) frame();

    SceneObject& stage = *Scenes::Find("Stage_P005");
    double switching = 0;
    for (const int look : {2, 3, 4, 1}) {
        switching = std::max(switching, bench::MillisecondsOf([&] {
                                 stage.Need<ChangeStage>().ChangeStageData(look);
                                 frame();
                             }));
        for (int i = 0; i < 20; i++) frame();
    }
    report.Print("stage_changes", switching, "ms", 30);

    stage.NeedBelow<AudioMapDataHandler>().BeginPlay = true;
    const float middle = stage.worldPosition().x;
    for (int i = 0; i < 10; i++) {
        const SandboxObject& person = Make(fmt::format("Contents/Common/Prefabs/Npc/Npc{:03}", i + 1),
                                           {middle + static_cast<float>(i) * 1.6f - 7, 1});
        for (int wait = 0; wait < 60; wait++) RunFrame();
        Characters::DeployersGenerator::Of(person)->animatorDeployer()->DoRandomDance();
    }
    const std::string objects = "Contents/P005Party/Prefabs/Object/";
    for (const float x : {-2.f, 2.f})
        Fill(Make(objects + "Cup", {middle + x, 0.5f}), Make(objects + "BerryBottle", {middle + x, 1.5f}));
    Function::PlayParticleOnSandObject("Particles/Prefabs/P005Party/P005_BombFirewok001.prefab", stage, 100,
                                       5);
    report.Time("party_dances", 1000 / 60.0, frame);
    Clock::Step(0);
}
