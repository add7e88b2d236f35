#include "engine/storage/data_folder.h"
#include "engine/ui/text.h"
#include "game/spare/panels/shell/focus_input_fields.h"
#include "game/spare/panels/shell/game_resource_manager.h"
#include "tests/engine/temporary_folder.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using namespace game::Shell;

namespace {

class ShellTest : public Page {};

}  // namespace

TEST_F(ShellTest, ATapEmptiesAnInputField) {
    auto* name = Lay<Text>("Name", {{0, 0}, {100, 20}}, canvas->object())->object().Add<InputField>();
    name->object().Add<FocusInputFields>();
    name->text("Moss");
    RunFrame();
    EXPECT_EQ(name->text(), "Moss");
    Tap({50, 10});
    EXPECT_EQ(name->text(), "");
}

TEST_F(ShellTest, FindsDownloadedBundles) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const std::string path = GameResourceManager::GetAssetBundlePath("toys", "Kite");
    EXPECT_EQ(path, folder.path.string() + "/AssetBundle/Kite/toys");
    EXPECT_FALSE(GameResourceManager::CheckAssetBundleIsReady("toys"));
    folder.Put("AssetBundle/toys", "");
    EXPECT_TRUE(GameResourceManager::CheckAssetBundleIsReady("toys"));
}
