#include <algorithm>
#include <chrono>

#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace game::Sandbox;
using Manager = SandboxObjectManager;

namespace {

constexpr int count = 300;

void EnterRoom() {
    SandboxBehaviourManager::Clear();
    Manager::ClearObjects();
    world::Reset();
    Scenes::CreateEmpty("Room");
    SceneObject::Create("World")->Add<SandboxWorld>();
    Manager::currentScene(game::PageNumber::P002);
}

void FillRoom() {
    for (int i = 0; i < count; i++) {
        const char* names[] = {"Apple", "TeddyBear", "SoccerBall", "Books", "Duck"};
        const std::string path = std::string("Contents/Common/Prefabs/Toys/") + names[i % 5] + ".prefab";
        SandboxObject& toy = *Manager::CreateObject(path, &SandboxWorld::instance()->object());
        toy.localPosition({static_cast<float>(i) * 0.1f, 1});
        Manager::MarkObjectCreatedType(toy, CreatedType::New);
        Manager::SerializeObjectAndBehaviour(toy, true, false);
    }
    Manager::CheckDirtyObjectsAndWriteFile();
    Manager::FinishWriting();
}

// In milliseconds, without what another thread does.
double TimeToHandOver() {
    using namespace std::chrono;
    Manager::SetObjectDirty(*Manager::objects().front());
    const auto start = steady_clock::now();
    Manager::CheckDirtyObjectsAndWriteFile();
    const double taken = duration<double, std::milli>(steady_clock::now() - start).count();
    Manager::FinishWriting();
    return taken;
}

}  // namespace

BENCH(saves) {
    const bench::UnseenScreen screen(960, 540);
    Resources::Open(bench::ProgramFolder() / "package");
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    LogSwitch(false);
    EnterRoom();
    FillRoom();

    std::vector<double> times(21);
    std::ranges::generate(times, TimeToHandOver);
    std::ranges::sort(times);
    report.Print("write_300", times[times.size() / 2], "ms", 4);

    report.Time("restore_300", 150, [] {
        Manager::Reload();
        EnterRoom();
        Manager::Restored restored;
        for (const auto& each : Manager::LoadSceneObjectSerializeDatas(Manager::currentSceneID(), false))
            Manager::DeserializeObjectAndBehaviourFromChildToParent(each->ObjectId, restored);
    });
    Manager::Reload();
    Manager::currentScene(game::PageNumber::None);
    world::Reset();
    LogSwitch(true);
}
