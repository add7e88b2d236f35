#include <algorithm>

#include <fmt/format.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/mesh.h"
#include "engine/scene/scenes.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/frame/pages/function.h"
#include "game/props/pets/pet_state.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game;
using namespace game::Sandbox;

namespace {

SandboxObject& MakePet(const std::string& key, Vec2 place) {
    SandboxObject* pet = SandboxObjectManager::CreateObject(
        fmt::format("Contents/P006PetRoom/Prefabs/Pet/{0}/{0}", key), &SandboxWorld::instance()->object());
    pet->localPosition(place);
    SandboxObjectManager::MarkObjectCreatedType(*pet, CreatedType::New);
    return *pet;
}

// The longest of so many frames, or until a pet has another grade.
double LongestFrame(const PetBase& pet, IPet::Grade grade, int frames) {
    double longest = 0;
    for (int after = 0; after < 10 && frames > 0; frames--, after += pet.petGrade() == grade)
        longest = std::max(longest, bench::MillisecondsOf([] { RunFrame(); }));
    return longest;
}

}  // namespace

BENCH(pets) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(PageNumber::P006, false);
    while (Function::isLoading()) RunFrame();
    for (int frame = 0; frame < 60; frame++) RunFrame();

    int number = 0, untilSeen = 0;
    double hatching = 0, growing = 0;
    for (const auto& row : PetInfoTemplateByte::Instance()->Lis()) {
        const float x =
            Camera::Main()->object().worldPosition().x + static_cast<float>(number % 10) * 1.8f - 8;
        SandboxObject& pet = MakePet(row->key, {x, number++ < 10 ? 4.f : 1.f});
        int waited = 1;
        for (RunFrame(); waited < 60 && pet.object().NeedBelow<SkeletonRenderer>().mesh()->vertices.empty();
             waited++)
            RunFrame();
        untilSeen = std::max(untilSeen, waited);

        auto& base = pet.Need<PetBase>();
        for (int tap = 0; tap < 4; tap++) {
            hatching = std::max(hatching, LongestFrame(base, IPet::Child, 100));
            pet.mainSlot()->onClick()();
        }
        hatching = std::max(hatching, LongestFrame(base, IPet::Child, 600));
        base.DoRealEat(1000);
        growing = std::max(growing, LongestFrame(base, IPet::Adult, 600));
    }
    report.Print("pet_seen", untilSeen, "frames", 3);
    report.Print("pet_hatches", hatching, "ms", 8);
    report.Print("pet_grows_up", growing, "ms", 8);

    for (SandboxObject* each : SandboxObjectManager::objects())
        if (auto* pet = each->object().Get<PetState>()) pet->ChangeState(PetState::Dance);
    report.Time("pets_dance", 1000 / 60.0, [] {
        RunFrame();
        bench::UnseenScreen::Finish();
    });
    Clock::Step(0);
}
