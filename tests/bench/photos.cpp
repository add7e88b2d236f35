#include <algorithm>
#include <functional>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "game/foundation/camera_snapshot.h"
#include "game/frame/pages/function.h"
#include "game/painting/texture_2d_io.h"
#include "game/props/garden/photo.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using namespace game;
using namespace game::Sandbox;

namespace {

// What the main thread works in the longest frame, from the tap until the camera can be used again.
double LongestFrameOfShot() {
    const auto& camera = Scenes::Find("Polaroid")->Need<SandboxObject>();
    double longest = bench::MillisecondsOf([&] { camera.mainSlot()->onClick()(); });
    while (!camera.Interactive()) longest = std::max(longest, bench::MillisecondsOf(RunFrame));
    return longest;
}

// The one that nothing else on the machine disturbed.
double BestOfTen(const std::function<double()>& measure) {
    double best = measure();
    for (int turn = 1; turn < 10; turn++) best = std::min(best, measure());
    return best;
}

}  // namespace

BENCH(photos) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    Clock::Step(1 / 60.0);
    Function::GotoPage(PageNumber::P004, false);
    while (Function::isLoading()) RunFrame();
    for (int frame = 0; frame < 60; frame++) RunFrame();

    report.Print("photo_holds_a_frame", BestOfTen(LongestFrameOfShot), "ms", 8);
    auto& snapshot = Camera::Main()->Need<CameraSnapshot>();
    // Each of these has a frame of its own.
    report.Time("photo_is_drawn", 8, [&] {
        snapshot.Snap();
        bench::UnseenScreen::Finish();
    });
    report.Time("photo_is_read_back", 8,
                [&] { Texture2DIO::RenderTextureToTexture2D(snapshot.renderTexture(), Texture2DIO::RGB24); });

    const std::string key = Scenes::Find("Obj_P004_Photo")->Need<CustomActionPhoto>().photoKey;
    // What a garden with so many has more to do when it opens.
    const auto openThirty = [&] {
        for (int count = 0; count < 30; count++) {
            SandboxObject* card =
                SandboxObjectManager::CreateObject("Contents/P004Garden/Prefabs/Object/Obj_P004_Photo.prefab",
                                                   &SandboxWorld::instance()->object());
            card->object().Need<CustomActionPhoto>().Init(key);
            Destroy(&card->object());
        }
        RunFrame();
    };
    report.Print("thirty_photos_open", BestOfTen([&] { return bench::MillisecondsOf(openThirty); }), "ms",
                 150);
    Clock::Step(0);
}
