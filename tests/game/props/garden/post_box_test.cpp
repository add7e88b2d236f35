#include "game/props/garden/post_box.h"

#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "tests/game/props/visited_room.h"

namespace game::Sandbox {

namespace {

struct PostBox : VisitedRoom {
    PostBox() { Visit(PageNumber::P004); }

    static CustomActionAfterPlacePostBox& Box() {
        return Thing("PostBox").object().Need<CustomActionAfterPlacePostBox>();
    }
    static void Post(SandboxObject& thing) { Put<SandBoxBehaviorContact>(thing, *Box().main); }
    static void Tap(const Ref<SandboxSlot>& slot) { slot->onClick()(); }
};

}  // namespace

TEST_F(PostBox, KeepsLettersUntilItsDoorIsOpened) {
    SandboxObject& letter = Thing("Letter001");
    Post(letter);
    Wait(0.7);
    EXPECT_FALSE(letter.Interactive() || letter.mainSlot()->eventCollider()->enabled())
        << "no finger catches it";
    Wait(1);
    EXPECT_EQ(letter.belongSlot, Box().container);
    EXPECT_TRUE(letter.Interactive() && letter.mainSlot()->eventCollider()->enabled());
    EXPECT_NEAR(letter.object().worldScale().x, 1, 0.001);
    EXPECT_FALSE(letter.object().activeInScene());
    EXPECT_EQ(Box().container->objects().back(), &letter) << "it lies before the older ones";
    EXPECT_EQ(letter.object().worldPosition().y, Box().container->object().worldPosition().y)
        << "it lies in the door";

    Tap(Box().bottom);
    // Nobody shuts it again before it is open.
    Tap(Box().bottom);
    EXPECT_TRUE(Box().isOpen && letter.object().activeInScene());
    Wait(0.8);
    Tap(Box().bottom);
    EXPECT_TRUE(letter.object().activeInScene()) << "the door is not yet before it";
    Wait(0.8);
    EXPECT_FALSE(letter.object().activeInScene());
}

TEST_F(PostBox, GivesBackWhoIsAliveAndWhatIsTooLarge) {
    SandboxObject* pet = SandboxObjectManager::CreateObject("Contents/P006PetRoom/Prefabs/Pet/Dog001/Dog001",
                                                            &SandboxWorld::instance()->object());
    ASSERT_TRUE(pet);
    Wait(0.1);
    for (SandboxObject* each : {&Thing("Npc005"), &Thing("HeadWear3"), pet}) {
        Post(*each);
        Wait(1.5);
        // What is small may fall into the grass below.
        EXPECT_TRUE(each->belongSlot && each->belongSlot != Box().container) << each->object().path();
    }
}

TEST_F(PostBox, HasALetterAlsoWhenThePageGoesMeanwhile) {
    for (const double seconds : {0.1, 0.7}) {
        Post(Thing("Letter001"));
        Wait(seconds);
        Visit(PageNumber::P004);
        Tap(Box().bottom);
        Wait(0.8);
        EXPECT_EQ(Thing("Letter001").belongSlot, Box().container) << seconds;
    }
}

}  // namespace game::Sandbox
