#include "game/panels/tmp_info.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/ui/text.h"

using namespace engine;
using game::TMPInfo;
using game::TMPInfoExtensions;

TEST(TMPInfoTest, AMaterialGoesBeforeTheColour) {
    world::Reset();
    Text& label = *SceneObject::Create("Label")->Add<Text>();
    TMPInfo info{.text = "{0} of {1}", .color = {1, 0, 0, 1}};
    TMPInfoExtensions::SetFormat(label, info, {"3", "5"});
    EXPECT_EQ(label.text, "3 of 5");
    EXPECT_EQ(label.color, info.color);

    info.material = Material::Create();
    info.color = {0, 1, 0, 1};
    TMPInfoExtensions::Set(label, info);
    EXPECT_EQ(label.materials.front(), info.material);
    EXPECT_EQ(label.color, Color(1, 0, 0, 1));
    TMPInfoExtensions::Set(label, {.text = "Kite"});
    EXPECT_EQ(label.text, "Kite");
    EXPECT_EQ(label.color, Color(1, 0, 0, 1)) << "without a colour it stays as it is";
    world::Reset();
}
