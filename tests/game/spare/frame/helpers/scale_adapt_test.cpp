/*
 * Scales a parent and checks that ScaleAdapt undoes this for the child.
 */
#include "game/spare/frame/helpers/scale_adapt.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

using namespace engine;

TEST(ScaleAdaptTest, SizeAndDistanceAreKeptUnderAParentThatGrows) {
    world::Reset();
    SceneObject *parent = SceneObject::Create("Ceiling"), *lamp = SceneObject::Create("Lamp", parent);
    auto& keeper = *lamp->Add<game::ScaleAdapt>();
    keeper.scaleAdapt = true;
    keeper.initLocalPosition = {1, 2, 0};
    // Under (2, 4) the scale becomes (1/2, 1/4) and the position (1/2, 2/4). Nothing can be
    // divided by a scale of 0, so the second round expects the values of the first.
    for (const Vec2 scale : {Vec2(2, 4), Vec2(0, 0)}) {
        parent->localScale(scale);
        RunFrame();
        EXPECT_EQ(lamp->localScale(), Vec2(0.5f, 0.25f));
        EXPECT_EQ(lamp->localPosition(), Vec3(0.5f, 0.5f, 0));
    }
    world::Reset();
}
