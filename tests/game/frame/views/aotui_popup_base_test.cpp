#include "game/frame/views/aotui_popup_base.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "engine/ui/canvas_group.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

namespace {

class Bedtime final : public AOTUIPopupBase<Bedtime> {
 public:
    std::string told;
    AOTUIPopup::Callback Tell(const char* word) {
        return [this, word] { told += word; };
    }

 private:
    std::string GetPrefabPath() override { return "Bedtime"; }
    void OnInit() override { told += "init "; }
    void OnDeinit() override { told += "deinit "; }
};

}  // namespace

TEST(AOTUIPopupBaseTest, ComesAndGoes) {
    const TemporaryFolder folder;
    folder.Put("Bedtime.prefab", R"({"name": "Bedtime", "children": [{"name": "View"}]})");
    Resources::Open(folder.path);
    world::Reset();
    Clock::Step(0.1);
    const auto wait = [](int frames) {
        for (int i = 0; i < frames; i++) RunFrame();
    };
    const auto touchable = [] { return Scenes::Find("Bedtime")->Get<CanvasGroup>()->blocksTouches; };
    const auto size = [] { return Scenes::Find("Bedtime/View")->localScale().x; };
    Bedtime& popup = Bedtime::instance();

    popup.Hide(popup.Tell("never "));
    popup.Show(popup.Tell("shown "));
    popup.Show(popup.Tell("never "));
    EXPECT_FALSE(touchable());
    EXPECT_LT(size(), 0.01f);
    wait(5);
    EXPECT_TRUE(touchable());
    EXPECT_EQ(size(), 1);

    popup.Hide(popup.Tell("never "));
    wait(2);
    EXPECT_FALSE(touchable());
    popup.Hide(popup.Tell("hidden "));
    EXPECT_EQ(size(), 1) << "it begins anew";
    wait(5);
    EXPECT_FALSE(Scenes::Find("Bedtime"));
    EXPECT_EQ(popup.told, "init shown deinit deinit hidden ");

    popup.Show();
    EXPECT_TRUE(Scenes::Find("Bedtime"));
    world::Reset();
    Clock::Step(0);
}
