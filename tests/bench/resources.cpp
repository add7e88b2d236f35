#include "game/data/resources_manager.h"

#include "engine/drawing/sprite.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

BENCH(resources) {
    using game::PVLibraryTarnAssetBundle::ResourcesManager;
    Resources::Open(bench::ProgramFolder() / "package");
    const std::vector<std::string> paths = Resources::PathsBelow<Sprite>("Contents/P003BedRoom");
    constexpr int lookups = 1000;
    report.Time("cached_resources_1000", 0.2, [&] {
        for (size_t i = 0; i < lookups; i++)
            bench::Keep(ResourcesManager::Load<Sprite>(paths[i % paths.size()]));
    });
}
