// What a child left in the magic room is there the next day.
#include "game/props/magic_room/beauty_box_action_after_click_slot.h"
#include "game/props/magic_room/magic_carpet_action_after_click_slot.h"
#include "tests/game/next_day.h"

using namespace game;
using namespace game::Sandbox;

using MagicRoomTomorrow = NextDay;

TEST_F(MagicRoomTomorrow, HasTheBoxOpenAndSomebodyOnTheFlyingCarpet) {
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
tap Home
wait for Magic 20
wait 9
tap Magic
wait for Pot 20
wait 2
press 1 BeautyBoxKey
move 1 P007Box 0.5
wait 0.3
release 1
press 1 Npc009
move 1 153 36 0.8
wait 0.3
release 1
wait 20
die
)");
    EXPECT_EQ(ended.code, 137) << ended.lastLine;
    Start();
    Visit(PageNumber::P007);
    EXPECT_TRUE(Scenes::Find("P007Box")->Need<BeautyBoxActionAfterClickSlot>().isOpen());
    const auto& carpet = Scenes::Find("MagicCarpet")->Need<MagicCarpetActionAfterClickSlot>();
    EXPECT_EQ(carpet.container->objectCount(), 1);
    EXPECT_TRUE(carpet.isBobbing());
    EXPECT_EQ(carpet.switchActiveChild->currentIndex, 1) << "the pattern that it took off with";
}
