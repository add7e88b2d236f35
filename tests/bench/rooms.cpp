#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/storage/resources.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/light/view_light.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

namespace {

void Move(std::initializer_list<const char*> names) {
    static int frame = 0;
    const Vec2 step(++frame % 2 ? 0.03f : -0.03f, 0);
    for (const char* name : names) {
        SceneObject& object = *Scenes::Find(name);
        object.localPosition(Vec2(object.localPosition()) + step);
    }
}

// Whole frames, drawn to the end.
void Frame() {
    RunFrame();
    bench::UnseenScreen::Finish();
}

}  // namespace

BENCH(room) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    Clock::Step(1 / 60.0);
    Scenes::Load("P003BedRoom");
    Frame();

    constexpr double sixtyASecond = 1000 / 60.0;
    report.Time("room_frame", sixtyASecond, [] {
        Move({"Npc001", "Npc002", "Dog", "SoccerBall"});
        Frame();
    });
    report.Time("room_frame_moving_view", bench::noLimit, [] {
        Move({"MainCamera"});
        Frame();
    });

    // By night, with three lamps.
    game::RenderPipelineAsset::Install(Resources::Load<game::RenderPipelineAsset>("RenderPipelineAsset"));
    game::Light2DRenderFeature::Instance()->globalLightColor({0.4f, 0.4f, 0.6f, 1});
    Scenes::Find("MainCamera")->GetOrAdd<game::ViewLight>();
    for (const float x : {-5.f, 0.f, 5.f}) {
        SceneObject* lamp = SceneObject::Create("Lamp");
        lamp->localPosition({x, 1});
        lamp->localScale({2, 2});
        lamp->Add<game::LightObject>();
    }
    report.Time("room_frame_moving_view_by_night", bench::noLimit, [] {
        Move({"MainCamera"});
        Frame();
    });
    Clock::Step(0);
}
