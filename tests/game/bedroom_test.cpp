// The bedroom, as a child plays in it.
#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/screen/picture.h"
#include "tests/engine/app/program.h"

using namespace engine;

namespace {

class Bedroom : public Program {
 protected:
    // A pixel of a shot, counted in units from the middle of the view.
    Color32 Seen(const std::string& shot, Vec2 at) const {
        const Picture picture = Picture::Decode(ReadFile(place.path / shot).value());
        const float unit = static_cast<float>(picture.height) / 10.8f;
        return picture.At(static_cast<int>(picture.width / 2 + at.x * unit),
                          static_cast<int>(picture.height / 2 + at.y * unit));
    }
};

}  // namespace

TEST_F(Bedroom, CanBePlayedWithManyFingers) {
    size = "960x540";
    const Ended ended = Play(R"(
wait for StartBtn 5
tap StartBtn
wait for Bed 5
wait 1
shot before.png

press 1 TeddyBear
press 2 Npc001
press 3 600 211
move 1 100 300 0.2
move 2 700 400 0.2
move 3 300 300 0.2
release 1
release 2
release 3
wait 1
shot after.png

# The box comes in from the side; what is drawn out of it stays in the room.
expect no object Apple
tap ListBtn
wait 1
press 1 900 430
move 1 480 100 0.3
release 1
wait 1
expect object Apple
shot open.png
drag 900 100 900 400 0.2
wait 1
shot scrolled.png
drag Apple 900 300 0.3
wait 1
expect no object Apple

# One finger may still carry something when another one goes home.
press 1 Dog
tap Home
wait 4
release 1
wait for Home 5
expect no log "threw"
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;

    const Vec2 bear{-0.2f, 1.9f}, pillow{1.8f, -1.2f}, inBox{8.4f, 2.7f};
    for (const Vec2 place : {bear, pillow}) EXPECT_NE(Seen("before.png", place), Seen("after.png", place));
    EXPECT_NE(Seen("open.png", inBox), Seen("scrolled.png", inBox));
}

TEST_F(Bedroom, GreetsInTheLanguageOfThePlayer) {
    // The bubble goes when its speaker is carried off.
    place.Put("play.txt", R"(
wait for StartBtn 5
tap StartBtn
wait for Greeting 5
wait 2
shot page.png
expect object Greeting
drag Npc001 Dog 0.2
wait 1
expect no object Greeting
)");
    const auto greet = [&](const std::string& language) {
        std::filesystem::remove_all(place.path / "data");  // only the first start leads here
        EXPECT_EQ(Run("--seed 7 --script play.txt --language " + language).code, 0);
        return Picture::Decode(ReadFile(place.path / "page.png").value()).pixels;
    };
    EXPECT_NE(greet("en"), greet("zh"));
}
