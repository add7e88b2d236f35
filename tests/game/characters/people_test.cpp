// The skeleton that all people share, and how they take it when a child plays with them.
#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/skeleton/skeleton_data.h"

using namespace engine;

namespace {

class People : public testing::Test {
 protected:
    People() {
        world::Reset();
        Clock::Step(1 / 60.0);
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    }
    ~People() override {
        world::Reset();
        Clock::Step(0);
    }

    // Part of a frame counts as a whole one: 0.5 seconds are 30 frames, and 0.51 are 31.
    static void Wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
    }
};

}  // namespace

TEST_F(People, HaveAllThatTheirSkeletonAsksFor) {
    const auto data = Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData.asset");
    ASSERT_TRUE(data);
    const auto controller = Resources::Load<Controller>("Spines/Npc/Npc");
    ASSERT_TRUE(controller);
    // FindAnimation gives a negative index for an unknown name, so this catches a controller clip
    // that the skeleton can't play.
    for (const auto& clip : controller->clips) EXPECT_GE(data->FindAnimation(clip.name), 0) << clip.name;
    for (size_t i = 0; i < data->slots.size(); i++) {
        const SkeletonData::Slot& slot = data->slots[i];
        // Looks in the first skin for what the slot shows at the start. The slot's place in the
        // list is its key there, so the loop needs the index and not just the slot.
        const auto& shown = data->skins[0]->Find(static_cast<int>(i), slot.attachment);
        EXPECT_TRUE(shown && shown->picture) << slot.name;
    }
}

TEST_F(People, StandAboutAndCanBeCarried) {
    Scenes::Load("P003BedRoom");
    // The scene gets two seconds to settle, so both people stand idle before a finger touches
    // them.
    Wait(2);
    for (const char* name : {"Npc001", "Npc002"}) {
        SceneObject* person = Scenes::Find(name);
        ASSERT_TRUE(person) << name;
        const auto& animator = *person->GetBelow<Animator>();
        EXPECT_TRUE(animator.IsIn("aniIdle")) << name;

        // The position is at the feet; a press one unit higher lands on the body.
        const Vec2 from = person->worldPosition(), body = from + Vec2(0, 1);
        const Camera& camera = *Camera::Main();
        // The same source is used to press, move and release, which is what ties the three
        // together as one finger.
        const FingerSource finger{};
        Fingers::Press(finger, camera.ToScreen(body));
        Wait(0.1);
        Fingers::Move(finger, camera.ToScreen(body + Vec2(-2, 3)));
        Wait(0.3);
        EXPECT_TRUE(animator.IsIn("aniDrag")) << name;
        // The finger went up by 3. Asking for more than 2 leaves room for the body to lag behind
        // it.
        EXPECT_GT(person->worldPosition().y, from.y + 2) << name;
        Fingers::Release(finger);
        Wait(0.5);
        // Letting go leads through a landing state before standing idle, so each is checked at its
        // own time.
        EXPECT_TRUE(animator.IsIn("aniIn")) << name;
        Wait(1);
        EXPECT_TRUE(animator.IsIn("aniIdle")) << name;
    }
}
