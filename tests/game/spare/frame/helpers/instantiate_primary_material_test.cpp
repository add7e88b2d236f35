/*
 * Builds characters that share one SkeletonData and checks which material their slots get from
 * InstantiatePrimaryMaterial. A character has one copy for all its slots, apart from the shared
 * material and from the copies of others.
 */
#include "game/spare/frame/helpers/instantiate_primary_material.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"

using namespace game;

TEST(InstantiatePrimaryMaterialTest, GivesEachCharacterItsOwn) {
    world::Reset();
    const ErrorLines errors;
    const Ref<SkeletonData> data = new SkeletonData;
    data->bones = {{"root"}};
    data->slots = {{"arm"}, {"head"}};
    data->skins = {std::make_shared<Skin>()};
    // The slots are returned by reference and belong to the body, so they can be used until the
    // world is reset.
    const auto make = [&](const char* name) -> const std::vector<Skeleton::Slot>& {
        SceneObject* character = SceneObject::Create(name);
        auto* body = character->Add<SkeletonBody>();
        body->data(data);
        character->Add<InstantiatePrimaryMaterial>()->skeletonRenderer = body;
        RunFrame();
        return body->skeleton().slots();
    };

    // The data has no material yet, so there is nothing to copy, and an error line names the
    // character.
    EXPECT_FALSE(make("Ghost")[0].material);
    EXPECT_THAT(errors.lines, testing::ElementsAre(testing::HasSubstr("Ghost 选择开启")));

    data->material = Material::Create();
    const auto &one = make("One"), &other = make("Other");
    EXPECT_TRUE(one[0].material);
    EXPECT_EQ(one[0].material, one[1].material);
    EXPECT_NE(one[0].material, data->material);
    EXPECT_NE(one[0].material, other[0].material);
    world::Reset();
}
