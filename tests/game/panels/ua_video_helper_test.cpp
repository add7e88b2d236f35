#include "game/panels/ua_video_helper.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/input/keys.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "game/frame/pages/kite_tale_atlas.h"

using namespace game;

TEST(UAVideoHelperTest, KeysTakeTheInterfaceOutOfThePicture) {
    world::Reset();
    const Ref<UAVideoHelper> helper = SceneObject::Create("Helper")->Add<UAVideoHelper>();
    std::string told;
    Architecture& atlas = KiteTaleAtlas::Interface();
    atlas.On<UAVideoHelperEvents::CallHideUIEvent>().Add(helper.get(),
                                                         [&](const auto&) { told += "hidden "; });
    atlas.On<UAVideoHelperEvents::CallShowUIEvent>().Add(helper.get(),
                                                         [&](const auto&) { told += "shown "; });
    const auto tap = [](const char* key) {
        Keys::Press(key);
        RunFrame();
        Keys::Release(key);
        RunFrame();
    };

    tap("f1");
    EXPECT_EQ(told, "") << "it is not switched on";
    helper->isEnable = true;
    tap("f1");
    tap("f2");
    EXPECT_EQ(told, "hidden shown ");
    world::Reset();
}
