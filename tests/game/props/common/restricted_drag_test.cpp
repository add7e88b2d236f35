// What slides on a rod, like a curtain.
#include "game/props/common/restricted_drag.h"

#include <limits>

#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct Curtain : PlayRoom {
    Curtain() {
        part.object().active(false);
        SceneObject* handle = SceneObject::Create("DragCollider", &part.object());
        handle->localPosition(Vec3(0, 2, -0.001f));
        handle->Add<BoxCollider>()->size({2, 4});
        SceneObject& main = part.mainSlot()->object();
        slides = main.Add<RestrictedDrag>();
        slides->minOffsetX = -1;
        slides->maxOffsetX = 2;
        main.Add<RestrictedDragSerialization>();
        part.object().active(true);
        Frames(2);
    }

    SandboxObject& part = Put("Half", {3, 2}, {.size = {2, 4}, .isFurniture = true});
    Ref<RestrictedDrag> slides;
};

}  // namespace

TEST_F(Curtain, FollowsItsFingerWithinItsRod) {
    Press({3.5f, 4});
    Move({4.5f, 5});
    EXPECT_NEAR(At(part).x, 4, 0.02f);
    EXPECT_NEAR(At(part).y, 2, 0.001f);
    Press({4, 4}, 1);
    Move({0, 4}, 6, 1);
    Release(1);
    Move({9, 4});
    EXPECT_FLOAT_EQ(At(part).x, 5) << "another finger changes nothing";
    Move({-3, 4});
    EXPECT_FLOAT_EQ(At(part).x, 2);
    Move({3.5f, 4});
    Release();
    EXPECT_NEAR(At(part).x, 3, 0.02f);
    Press({3.5f, 4});
    Move({9, 4});
    Release();
    Press({5, 4});
    Move({9, 4});
    Release();
    EXPECT_FLOAT_EQ(At(part).x, 5) << "the rod does not move along";
    slides->canBeOnDrag = false;
    Press({5, 4});
    Move({3, 4});
    Release();
    EXPECT_FLOAT_EQ(At(part).x, 5);
}

TEST_F(Curtain, HangsWhereItWasLeft) {
    Press({3, 4});
    Move({4, 4});
    Release();
    const float left = At(part).x;
    EXPECT_GT(left, 3.9f);
    auto& memory = part.objectSerializeInfo().ExtraDatas;
    const auto remembered = memory;

    part.localPosition({3, 2});
    part.Deserialize();
    EXPECT_FLOAT_EQ(At(part).x, left);
    // Half a memory is none, and neither is a number that is none.
    part.localPosition({3, 2});
    std::erase_if(memory,
                  [](const auto& each) { return each.Key == "Main_RestrictedDragSerialization_HCy"; });
    ASSERT_LT(memory.size(), remembered.size());
    part.Deserialize();
    memory = remembered;
    Extensions::UpdateExtraData(part.objectSerializeInfo(), "Main_RestrictedDragSerialization_HCx",
                                std::numeric_limits<float>::quiet_NaN());
    part.Deserialize();
    EXPECT_FLOAT_EQ(At(part).x, 3);
}
