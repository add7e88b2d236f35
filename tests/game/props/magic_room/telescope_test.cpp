#include <cstdlib>

#include "engine/drawing/particle_system.h"
#include "game/props/magic_room/telescope_action_after_click_slot.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct Telescope : PlayRoom {
    Telescope() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        SandboxObject& telescope = Put("Telescope", {0, 2}, {.size = {2, 2}, .isFurniture = true});
        auto& action = *telescope.object().Add<TelescopeActionAfterClickSlot>();
        action.slot = telescope.mainSlot();
        action.parTF = action.soundsTF = stars;
        telescope.mainSlot()->onClick().Add(&telescope, [this] { taps++; });
        RunFrame();
    }
    static float Size() { return Camera::Main()->size; }

    const Ref<SceneObject> stars = SceneObject::Create("Stars");
    int taps = 0;
};

}  // namespace

TEST_F(Telescope, LeadsToTheSkyAndBack) {
    for (int time = 0; time < 2; time++) {
        SandboxCameraController::instance()->normalizedPosition({0.5f, 0});
        Tap({0, 3});
        ASSERT_EQ(taps, time + 1) << "the room answers";
        Wait(1);
        Tap({0, 3});
        Wait(1);
        EXPECT_EQ(Size(), 3) << "a touch on the way there counts for nothing";
        const Vec2 sky = SandboxCameraController::instance()->normalizedPosition();
        EXPECT_NEAR(sky.x, 0.74f, 0.001f);
        EXPECT_NEAR(sky.y, 0.99f, 0.001f);
        ASSERT_EQ(stars->childCount(), 1);
        EXPECT_TRUE(stars->NeedBelow<ParticleSystem>().loop);

        Tap({0, 3});
        EXPECT_FALSE(stars->NeedBelow<ParticleSystem>().loop);
        Wait(2);
        EXPECT_EQ(Size(), 5.4f);
        EXPECT_EQ(taps, time + 1) << "that touch was for the sky";
    }
}

TEST_F(Telescope, IsForOneFinger) {
    Press({5, 3}, 1);
    Tap({0, 3});
    Wait(2);
    EXPECT_EQ(Size(), 5.4f);
}
