// What a child does in the bedroom, and finds there again.
#include <gtest/gtest.h>

#include "tests/engine/app/program.h"

namespace {

class Bedroom : public Program {
 protected:
    Bedroom() { size = "960x540"; }

    void Plays(const std::string& script) const {
        const Ended ended = Play("wait for StartBtn 20\ntap StartBtn\n" + script);
        EXPECT_EQ(ended.code, 0) << ended.lastLine;
    }
    // The next start leads to the map, over which the view sweeps first.
    static std::string ToRoom(const std::string& building) {
        return "wait for Garden 20\nwait 9\ntap " + building + "\nwait for Ground 20\nwait 2\n";
    }
};

}  // namespace

TEST_F(Bedroom, IsFoundAsItWasLeft) {
    const Ended killed = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
drag SoccerBall Basket 0.4
wait 1
drag TeddyBear Basket 0.4
wait 1
drag Npc002 Bed 0.5
wait 1.5
expect object Bed/Npc002
drag Basket Npc001/HandR 0.5
wait 1
expect object HandR/Basket

# She goes to the garden with it, and the evening comes.
tap Home
)" + ToRoom("Garden") + R"(
tap NpcListButton
wait 3
drag Npc001/AllItems/ItemsOnFace/Offset/Items/Hair 500 250 0.6
wait 1
tap Close
wait 2
expect object HandR/Basket/Inside/SoccerBall
tap Sun
wait 6
die
)");
    EXPECT_EQ(killed.code, 137) << killed.lastLine;
    Plays(ToRoom("Garden") + R"(
expect object Moon
expect object HandR/Basket/Inside/SoccerBall
expect object HandR/Basket/Inside/TeddyBear
tap Home
)" + ToRoom("BedRoom") +
          R"(
expect object Bed/Npc002
expect no object LowerShelf/Top/TeddyBear
)");
}

TEST_F(Bedroom, GetsBackWhatWasThrownAway) {
    const Ended killed = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
tap Candle
# The umbrella is still open when the game ends.
press 1 Umbrella
move 1 300 400 0.5
drag TeddyBear Basket 0.4
wait 1
expect object Basket/Inside/TeddyBear
drag Basket Bin 0.8
wait 1
expect no object Basket
drag Npc002 Bin 0.8
wait 2
expect log "Sound: Toy_Bin_Spit"
expect object Npc002
expect object Umbrella/Main/Looks/Open
die
)");
    EXPECT_EQ(killed.code, 137) << killed.lastLine;
    Plays(ToRoom("BedRoom") + R"(
expect object Basket/Inside/TeddyBear
expect object Npc002
expect object Candle/Light/Off
expect object Umbrella/Main/Looks/Closed
)");
}

TEST_F(Bedroom, CanBePlayedWithManyFingers) {
    Plays(R"(
wait for Bed 20
wait 2
press 1 TeddyBear
press 2 Npc001
press 3 600 480
move 1 100 300 0.2
move 2 700 400 0.2
move 3 300 480 0.2
release 1
release 2
release 3
wait 1.5
expect no object LowerShelf/Top/TeddyBear

# One finger may still carry something when another one goes home.
press 1 Dog
tap Home
wait 4
release 1
wait for Garden 20
expect no log "failed:"
)");
}
