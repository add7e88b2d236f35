// The real program, played by scripts.
#include "engine/app/script.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/screen/picture.h"
#include "engine/storage/data_folder.h"
#include "tests/engine/app/program.h"

using namespace engine;
using testing::EndsWith;
using testing::HasSubstr;

TEST_F(Program, PlaysEveryKindOfLine) {
    const Ended ended = Play(R"(
# A blank line and a comment do nothing.
wait for Kite 5               # a comment may follow
shot first.png
wait 0.1
expect object Game/Kite
expect no object Dragon
tap Kite
tap 10 10.5
press 1 Kite
press 2 50 50
move 1 20 20 0.2
move 2 "Game/Kite" 0
release 1
release 2
drag Kite Girl 0.1
fingers 100 1
key escape
focus off
focus on
hear page.wav 0.1
wait 0.2
shot page.png
expect log "The screen has 192 by 108 pixels"
expect no log "dragon"
quit
tap Dragon
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    const Picture first = Picture::Decode(ReadFile(place.path / "first.png").value());
    EXPECT_NE(first.At(96, 54), Color32(0, 0, 0, 255)) << "what one waited for can be seen";
    EXPECT_EQ(file_size(place.path / "page.wav"), 44 + 4800 * 4);
    const Picture shot = Picture::Decode(ReadFile(place.path / "page.png").value());
    EXPECT_EQ(shot.width, 192);
    EXPECT_EQ(shot.height, 108);
}

TEST_F(Program, TellsWhichLineFailed) {
    const struct {
        const char *line, *reason;
    } cases[] = {
        {"tap Dragon", R"(there is no active object "Dragon")"},
        {"tap Girl", "a finger meets nothing there"},
        {"wait for Dragon 0.1", "it did not come"},
        {"drag Kite 500 50 0.1", "500 50 lies outside the picture"},
        {"release 1", "finger 1 is not down"},
        {"expect object Dragon", R"(there is no active object "Dragon")"},
        {"expect no object Kite", R"(there is an active object "Kite")"},
        {"expect log \"a dragon\"", "it was never logged"},
        {"expect no log \"The screen\"", "it was logged"},
        {"shot play.txt/page.png", "the picture could not be written"},
        // These are found before the first line runs.
        {"fly Kite", R"("fly" is unknown)"},
        {"key hyperspace", R"(there is no key "hyperspace")"},
        {"tap", "an object is missing"},
        {"wait long", R"("long" is not a number of seconds)"},
        {"quit now", R"("now" is too much)"},
    };
    for (const auto& [line, reason] : cases) {
        const Ended ended = Play(fmt::format("wait for Kite 5\n{}\nwait 0.1", line));
        EXPECT_EQ(ended.lastLine, fmt::format("play.txt, line 2: {}: {}", line, reason));
        EXPECT_EQ(ended.code, 1);
    }
    const Ended unknownLater = Play("tap Dragon\nfly");
    EXPECT_EQ(unknownLater.lastLine, R"(play.txt, line 2: fly: "fly" is unknown)");
}

TEST_F(Program, EndsWithASentenceWhenItCannotPlay) {
    EXPECT_EQ(Run("--fly").code, 2);
    EXPECT_EQ(Run("--script").code, 2);
    EXPECT_EQ(Run("--size 0x5").code, 2);
    const Ended noScript = Run("--script no.txt");
    EXPECT_EQ(noScript.code, 1);
    EXPECT_EQ(noScript.lastLine, "no.txt can't be read");

    DataFolder::Open(place.path / "data");
    const Ended second = Run("");
    EXPECT_EQ(second.code, 1);
    EXPECT_THAT(second.lastLine, HasSubstr("already open"));
}
