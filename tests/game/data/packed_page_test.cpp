// A whole page out of bundles, as the content builder packs them.
#include <cstdlib>
#include <thread>

#include <gmock/gmock.h>

#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/data/scene_manager.h"
#include "tests/engine/error_lines.h"
#include "tests/game/data/bundled_game.h"

using namespace game;

TEST_F(BundledGame, TheBedroomAndItsPeoplesHairComeOutOfBundles) {
    const std::filesystem::path whole = std::getenv("KITE_PACKAGE_DIR");
    const std::filesystem::path packed = folder.path / "packed";
    const std::string command = (whole.parent_path() / "build-content").string() + " --bundles " +
                                whole.string() + " " + packed.string() + " hair=Spines/Npc/images/hair" +
                                " bedroom=Contents/P003BedRoom,Spines/BedRoom,Scenes/P003BedRoom.scene";
    ASSERT_EQ(std::system(command.c_str()), 0);
    ASSERT_FALSE(std::filesystem::exists(packed / "Contents/P003BedRoom"));

    const ErrorLines errors;
    Resources::Open(packed);
    const Ref<Manager> manager = Begin();
    EXPECT_TRUE(manager->isReady);
    const RoutineHandle load =
        manager->Start(PVLibraryTarnAssetBundle::SceneManager::LoadSceneAsync("P003BedRoom"));
    Wait([&] { return load.done(); });

    int shown = 0;
    for (const SpriteRenderer* renderer : Scenes::FindAll<SpriteRenderer>())
        shown += renderer->sprite ? 1 : 0;
    EXPECT_GT(shown, 10);
    EXPECT_TRUE(Scenes::Find("Bed"));
    EXPECT_THAT(errors.lines, testing::IsEmpty());
}
