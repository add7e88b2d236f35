/*
 * Asks the manager for assets by the path of their bundle, which it loads when needed, and then
 * unloads the bundles in two ways. The first request comes before the file exists, to show that a
 * failure isn't remembered.
 */
#include "game/spare/frame/helpers/dynamic_asset_bundle_manager.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "engine/storage/data_file.h"
#include "engine/storage/data_folder.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

TEST(DynamicAssetBundleManagerTest, LoadsBundlesByTheirFiles) {
    world::Reset();
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const auto bundles = DynamicAssetBundleManager::Instance();
    const std::string path = folder.path / "toys.bundle";

    EXPECT_FALSE(bundles->LoadAsset<DataFile>(path, "ball.txt"));
    // Both names end in "ball.txt" if case is ignored, but only the first has it as its whole file
    // name.
    folder.Put("toys.bundle",
               Bundle::Pack("assets/", {{"Toys/Ball.txt", "a ball"}, {"Toys/Football.txt", "another"}}));
    const Ref<DataFile> ball = bundles->LoadAsset<DataFile>(path, "ball.txt");
    ASSERT_TRUE(ball) << "it looks again";
    EXPECT_EQ(ball->bytes, "a ball");
    EXPECT_EQ(bundles->LoadAllAssets<DataFile>(path).size(), 2u);
    EXPECT_TRUE(bundles->LoadAsset<DataFile>("toys.bundle", bundles->GetAssetName("Ball")))
        << "its path may begin in the writable folder, and its assets have endings of their own";

    // With false the bundle survives UnloadAllAssetBundle and goes only when its key is named.
    bundles->AddAssetBundle("kept", Bundle::Load(path), false);
    bundles->UnloadAllAssetBundle();
    EXPECT_FALSE(bundles->IsExist(path));
    EXPECT_FALSE(ball) << "it went with its bundle";
    EXPECT_TRUE(bundles->GetAssetBundle("kept"));
    bundles->UnloadAssetBundleByKey("kept");
    EXPECT_FALSE(bundles->IsExist("kept"));
    world::Reset();
}
