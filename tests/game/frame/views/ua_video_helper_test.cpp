#include "game/panels/ua_video_helper.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/input/keys.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas_group.h"
#include "game/frame/views/canvas_group_agent.h"

using namespace game;

TEST(UAVideoHelperTest, KeysTakeTheInterfaceOutOfThePicture) {
    world::Reset();
    SceneObject* menu = SceneObject::Create("Menu");
    menu->Add<CanvasGroupAgent>();
    const Ref<CanvasGroup> group = menu->Add<CanvasGroup>();
    const Ref<UAVideoHelper> helper = SceneObject::Create("Helper")->Add<UAVideoHelper>();
    const auto tap = [](const char* key) {
        Keys::Press(key);
        RunFrame();
        Keys::Release(key);
        RunFrame();
    };

    tap("f1");
    EXPECT_EQ(group->alpha(), 1) << "it is not switched on";
    helper->isEnable = true;
    tap("f1");
    EXPECT_EQ(group->alpha(), 0);
    tap("f2");
    EXPECT_EQ(group->alpha(), 1);

    EXPECT_EQ(UAVideoUISystem::Instance()->agents.size(), 1u);
    Destroy(menu);
    tap("f1");
    EXPECT_TRUE(UAVideoUISystem::Instance()->agents.empty());
    world::Reset();
}
