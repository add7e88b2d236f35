#include "game/frame/helpers/utilities.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/texture.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/ui/scroll_view.h"
#include "game/foundation/lru_manager.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

TEST(UtilitiesTest, LoadsWhatTheEndingStandsFor) {
    const TemporaryFolder folder;
    folder.Put("Chair.prefab", R"({"name": "Chair"})");
    folder.Put("Chair.txt", "to sit on");
    Resources::Open(folder.path);

    const Ref<Template> chair = Utilities::LoadByRelativePath<Template>("chair.prefab");
    EXPECT_TRUE(chair);
    const auto all = Utilities::LoadAllByRelativePathPromise({"CHAIR.txt", "Chair.prefab"});
    ASSERT_TRUE(all.value());
    EXPECT_EQ(all.value()->at(0)->path, "Chair.txt");
    EXPECT_EQ(all.value()->at(1), chair) << "it is there only once";
}

TEST(UtilitiesTest, KeepsPictures) {
    const TemporaryFolder folder;
    Resources::Open(folder.Put("package/SettingAsset.settings", "{}").parent_path());
    DataFolder::Open(folder.path);
    Preferences::Open(folder.path / "preferences.json");
    LRUManager::Release();

    Picture picture(65, 65, {10, 20, 30, 128});
    picture.At(3, 60) = {255, 0, 0, 255};
    EXPECT_TRUE(Utilities::SaveTextureToDisk(*Texture::Create(picture), "Designs", "dress"));
    const Ref<Texture> found = Utilities::GetTextureFromDisk("Designs", "dress");
    ASSERT_TRUE(found);
    EXPECT_EQ(found->Read().pixels, picture.pixels);
    Preferences::RemoveAll();
    LRUManager::Release();
    EXPECT_TRUE(Utilities::GetTextureFromDisk("Designs", "dress")) << "also when all else is forgotten";

    Utilities::SaveTextureToDisk(*Texture::Create(Picture(64, 200)), "Designs", "narrow");
    EXPECT_FALSE(Utilities::GetTextureFromDisk("Designs", "narrow"));
    EXPECT_FALSE(Utilities::GetTextureFromDisk("Designs", "unknown"));
    folder.Put("Designs/dress.png", "no picture");
    EXPECT_FALSE(Utilities::GetTextureFromDisk("Designs", "dress"));
    LRUManager::Release();
    Preferences::Open({});  // its folder goes
}

TEST(UtilitiesTest, ScrollsToAnEnd) {
    world::Reset();
    Clock::Step(0.1);
    const Ref<ScrollView> view = SceneObject::Create("List")->Add<ScrollView>();
    view->inertia = false;
    UiRect::Of(view->object()).size({100, 100});
    view->content = &UiRect::Of(*SceneObject::Create("Content", &view->object()));
    view->content->size({300, 50});
    std::string told;
    const auto scroll = [&](auto to) {
        to(*view, 0.3f, [&] { told += "there "; });
        for (int i = 0; i < 5; i++) RunFrame();
        return Utilities::GetScrollRectContentBounds(*view);
    };

    EXPECT_EQ(scroll(Utilities::ScrollScrollRectToRight).max.x, 50);
    const Rect left = scroll(Utilities::ScrollScrollRectToLeft);
    EXPECT_EQ(left.min.x, -50);
    EXPECT_EQ(scroll(Utilities::ScrollScrollRectToTop), left) << "there is nothing more to see";
    EXPECT_EQ(told, "there there there ");
    world::Reset();
    Clock::Step(0);
}

TEST(UtilitiesTest, ReadsNumbers) {
    const struct {
        const char* text;
        int whole;
        double decimal;
    } cases[] = {{"003", 3, 3},  {"a-12b", 12, 12}, {"1.5", 0, 1.5}, {"", 0, 0},
                 {"none", 0, 0}, {".", 0, 0},       {"1.2.3", 0, 0}, {"99999999999", 0, 99999999999.0}};
    for (const auto& [text, whole, decimal] : cases) {
        EXPECT_EQ(Utilities::GetNumberIntFromString(text), whole) << text;
        EXPECT_EQ(Utilities::GetNumberDecimalFromString(text), decimal) << text;
    }
}

TEST(UtilitiesTest, PicksEachOnce) {
    EXPECT_THAT(Utilities::GetRandomListFromList<int>({1, 2, 3}, 3), UnorderedElementsAre(1, 2, 3));
    EXPECT_THAT(Utilities::GetRandomListFromList<int>({1, 2, 3}, 0), ElementsAre());
}

TEST(UtilitiesTest, SpacesPointsEvenlyAcrossCorners) {
    // The third stretch is shorter than what is left of a step, the second has no length.
    const std::vector<Vec3> path{{0, 0, 0}, {10, 0, 0}, {10, 0, 0}, {11, 0, 0}, {14, 0, 0}};
    std::vector<float> points;
    for (const Vec3 point : Utilities::LerpPath(path, 3)) points.push_back(point.x);
    EXPECT_THAT(points, ElementsAre(0, 3, 6, 9, 12));
}
