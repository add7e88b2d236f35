#include <algorithm>
#include <limits>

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

void VisitGarden() {
    Function::GotoPage(PageNumber::P004, false);
    while (Function::isLoading()) RunFrame();
}

// What the main thread works in the longest frame, from the tap until the camera can be used again.
double LongestFrameOfShot() {
    const auto& camera = Scenes::Find("Polaroid")->Need<SandboxObject>();
    double longest = bench::MillisecondsOf([&] { camera.mainSlot()->onClick()(); });
    while (!camera.Interactive()) longest = std::max(longest, bench::MillisecondsOf(RunFrame));
    return longest;
}

// The best of some turns is the one that nothing else on the machine disturbed.
template <class Measure>
double BestOf(int turns, Measure measure) {
    double best = std::numeric_limits<double>::infinity();
    while (turns-- > 0) best = std::min(best, measure());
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
    VisitGarden();
    const auto loading = [] { return bench::MillisecondsOf(VisitGarden); };
    const double without = BestOf(8, loading);
    for (int frame = 0; frame < 60; frame++) RunFrame();

    report.Print("photo_holds_a_frame", BestOf(10, LongestFrameOfShot), "ms", 8);
    auto& snapshot = Camera::Main()->Need<CameraSnapshot>();
    report.Time("photo_is_drawn_and_read", 8, [&] {
        snapshot.Snap();
        Texture2DIO::RenderTextureToTexture2D(snapshot.renderTexture(), Texture2DIO::RGB24);
    });

    const std::string key = Scenes::Find("Obj_P004_Photo")->Need<CustomActionPhoto>().photoKey;
    for (int count = 10; count < 30; count++) {
        SandboxObject* card = SandboxObjectManager::CreateObject(
            "Contents/P004Garden/Prefabs/Object/Obj_P004_Photo.prefab", &SandboxWorld::instance()->object());
        card->object().Need<CustomActionPhoto>().Init(key);
        card->Serialize();
        SandboxObjectManager::MarkObjectCreatedType(*card, CreatedType::New);
    }
    report.Print("thirty_photos_load", BestOf(8, loading) - without, "ms", 150);
    Clock::Step(0);
}
