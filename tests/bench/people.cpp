#include <functional>
#include <string>
#include <vector>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game::Characters;

namespace {

// People in a room.
struct Party {
    std::vector<Ref<DeployersGenerator>> people;
    // How long it took until one of them was ready, at most.
    int frames = 0;
    double slowest = 0;

    explicit Party(int count) {
        Resources::Open(bench::ProgramFolder() / "package");
        Clock::Step(1 / 60.0);
        int number = 0;
        for (const auto& [name, row] : game::DressOutfitByte::Instance()->Dic().at("english")) {
            if (++number > count) break;
            int waited = 0;
            const double spent = bench::MillisecondsOf([&] {
                SceneObject& person =
                    *Resources::Load<Template>("Contents/Common/Prefabs/Npc/" + name)->Make();
                person.localPosition(Vec2(number * 1.2f - 9, number % 3 - 4.5f));
                people.push_back(person.GetBelow<DeployersGenerator>());
                for (; !people.back()->object().Get<NpcManager>()->isReady(); waited++) RunFrame();
            });
            // The first one brings along what all share.
            if (number == 1) continue;
            frames = std::max(frames, waited);
            slowest = std::max(slowest, spent);
        }
    }
    ~Party() { Clock::Step(0); }
};

}  // namespace

BENCH(people) {
    // Nobody looks: drawing has a figure of its own.
    const bench::UnseenScreen screen;
    const Party party(7);
    report.Print("person_ready", party.frames, "frames", 6);
    report.Print("person_ready", party.slowest, "ms", 30);

    // Suits that nobody has worn yet.
    double change = 0;
    for (int suit = 8; suit <= 15; suit++)
        change = std::max(change, bench::MillisecondsOf([&] {
                              party.people[0]->clothDeployer()->ChangeCloth(suit, false);
                              RunFrame();
                          }));
    report.Print("change_of_clothes", change, "ms", 8);
}

BENCH(crowd) {
    const bench::UnseenScreen screen(1920, 1080);
    const Party party(15);
    SceneObject& eye = *SceneObject::Create("Camera");
    eye.tag = "MainCamera";
    eye.Add<Camera>();
    report.Time("people_frame", 1000 / 60.0, [] {
        RunFrame();
        bench::UnseenScreen::Finish();
    });
}
