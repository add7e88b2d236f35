// A child paints a dress.
#include <fstream>
#include <thread>

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/screen/picture.h"
#include "game/characters/people/deployers_generator.h"
#include "game/painting/doodling_data.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/next_day.h"
#include "tests/game/painting_page.h"

namespace game {
namespace {

class PaintingPage : public NextDay {
 protected:
    PaintingPage() { size = "960x540"; }

    static std::string Take(std::string_view kind) {
        return fmt::format("tap PenTypeBar/View/Window/Content/{}\nwait 0.8\n", kind);
    }
    // Moves the kinds of pens on.
    static std::string Scroll(int pixels) {
        return fmt::format("press 1 912 60\nmove 1 912 {} 0.5\nwait 0.2\nrelease 1\nwait 0.8\n", 60 + pixels);
    }

    static constexpr const char* paintAndLeave =
        "drag 300 250 400 250 0.2\nwait 0.5\ntap Next\nwait for WandMat 40\n";

    // Who has the painted dress on after so many frames in the bedroom; a name twice when there are two.
    static std::string WearersInTheBedroom(int frames) {
        DoodlingData::Release();
        Visit(PageNumber::P003);
        while (frames-- > 0) RunFrame();
        std::string names;
        for (const Sandbox::SandboxObject* thing : Sandbox::SandboxObjectManager::objects()) {
            const auto* look = Characters::DeployersGenerator::Of(*thing);
            if (thing->variety == "Suit" && look && look->diyDress)
                names += thing->belongSlot ? thing->belongSlot->sandboxObject()->object().name() : "nobody";
        }
        return names;
    }

    // How many pixels of a picture are neither clear nor white.
    int Painted(const std::string& picture) const {
        const auto bytes = engine::ReadFile(place.path / "data/P008_Doodling/002_1" / picture);
        if (!bytes) return -1;
        return static_cast<int>(std::ranges::count_if(Picture::Decode(*bytes).pixels, [](auto pixel) {
            return pixel.a > 0 && pixel != Color32(255, 255, 255, 255);
        }));
    }
};

TEST_F(PaintingPage, SavesWhatEveryPenHasPainted) {
    std::string script(toPaintingPage);
    int row = 0;
    const auto paint = [&](std::string_view kind) {
        row++;
        script += Take(kind) + fmt::format("drag {} {} {} {} 0.2\nwait 0.2\nexpect object Undo/On\n",
                                           300 + row * 5, 130 + row * 18, 400, 140 + row * 18);
    };
    for (const char* kind : {"1", "2", "3", "22", "5"}) paint(kind);
    script += Scroll(330);
    for (const char* kind : {"10", "23", "8", "7", "12"}) paint(kind);
    script += Scroll(330);
    for (const char* kind : {"19", "20"}) paint(kind);
    const Ended ended = Play(script + "tap Home\nwait for WandMat 40\nquit\n");
    ASSERT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_EQ(ended.output.find("failed:"), std::string::npos) << ended.output;
    for (const char* part : {"Skirt", "Body", "ArmL", "ArmR"})
        EXPECT_GT(Painted(std::string(part) + "_icon.png"), 0);
    EXPECT_GT(Painted("Skirt.png"), 1000);
    EXPECT_GT(Painted("Body.png"), 1000);
}

TEST_F(PaintingPage, TakesStrokesBackAndLooksCloser) {
    const std::string script = std::string(toPaintingPage) + R"(
# A thumb that rests on the paper doesn't matter.
press 1 480 60
drag 300 250 400 250 0.2
release 1
wait 0.2
expect object Undo/On
tap Undo
wait 0.8
# Beside the dress there is nothing to paint, until two fingers have brought it nearer.
tap 170 400
wait 0.5
expect object Undo/Off
press 1 330 270
press 2 390 270
move 1 230 270 0.3
move 2 490 270 0.3
release 1
release 2
wait 0.5
expect object Undo/Off
tap 170 400
wait 0.5
expect object Undo/On
drag 300 250 400 250 0.2
# It is kept before all is taken back.
wait 5
tap Undo
wait 0.8
expect object Undo/On
tap Undo
wait 0.8
expect object Undo/Off
tap Next
wait for WandMat 40
quit
)";
    const Ended ended = Play(script);
    ASSERT_EQ(ended.code, 0) << ended.lastLine;
    // Nobody wants a new dress on which nothing is left.
    EXPECT_FALSE(std::filesystem::exists(place.path / "data/P008_Doodling/002_1"));
    Start();
    EXPECT_EQ(WearersInTheBedroom(600), "");
}

TEST_F(PaintingPage, LeavesNothingOfADressThatWasTakenBackWhenTheGameEndsThere) {
    // In the second case, it is being kept just then.
    for (const char* end : {"wait 5\ntap Undo\nwait 0.8\ndie\n", "tap Undo\nquit\n"}) {
        const Ended ended = Play(std::string(toPaintingPage) + "drag 300 250 400 250 0.2\n" + end);
        EXPECT_EQ(ended.output.find("play.txt, line"), std::string::npos) << ended.output;
        EXPECT_FALSE(std::filesystem::exists(place.path / "data/P008_Doodling/002_1")) << end;
        std::filesystem::remove_all(place.path / "data");
    }
}

TEST_F(PaintingPage, PaintsWithWhicheverFingerIsNotAtRest) {
    std::string toPage(toPaintingPage);
    toPage.resize(toPage.rfind("wait 4"));
    const Ended ended = Play(toPage + R"(
# It came down before painting began, and leaves no dab.
press 1 330 200
wait 4
expect object Undo/Off
# Another finger paints beside it, taps included, and a third one does beside a thumb on the pens.
press 2 300 250
release 2
wait 0.1
press 2 420 150
move 2 300 150 0.3
release 2
wait 0.2
press 3 920 300
press 2 420 180
move 2 300 180 0.3
release 2
release 3
wait 1
# The first one still rests there while the three others are taken back with quick taps.
expect object Undo/On
tap Undo
tap Undo
expect object Undo/On
tap Undo
expect object Undo/Off
wait 0.5
# It paints on when it moves.
move 1 420 200 0.3
release 1
wait 0.2
expect object Undo/On
tap Undo
expect object Undo/Off
wait 0.5
# Two hands at once push the dress aside, beside a third finger. It comes back when they are gone.
press 1 330 200
wait 0.2
press 2 300 250
press 3 400 250
move 2 400 500 0.3
move 3 500 500 0.3
release 2
release 3
release 1
wait 1
tap Undo
wait 0.5
expect object Undo/Off
tap 330 130
wait 0.5
expect object Undo/On
quit
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(PaintingPage, OpensAlsoWhenTheMagicPenTouchesAMatThatWasTapped) {
    size = "3200x720";
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for WandMat 20
wait 3
press 0 MagicPen
move 0 WandMat 0.4
wait 0.1
press 1 WandMat/Main/Sprite
wait 0.05
release 1
wait for PaintersTs 20
quit
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(PaintingPage, StampsAPhotoForTheNextOneWhichCanStillBeMoved) {
    place.Put("data/Pictures/Trip.png", Picture(40, 30, {0, 0, 255, 255}).EncodePng());
    const std::string photo = Take("21") + "wait for Photo1 60\ntap Photo1\nwait for Paster 60\nwait 1\n";
    const Ended ended =
        Play(std::string(toPaintingPage) + Scroll(330) + Scroll(330) + photo + "expect object Undo/Off\n" +
             photo + "expect object Undo/On\ndrag 300 250 350 270 0.3\nwait 1\nexpect object Paster\nquit\n");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(PaintingPage, KeepsAPhotoThatStillLiesThere) {
    place.Put("data/Pictures/Trip.png", Picture(60, 40, {0, 0, 255, 255}).EncodePng());
    const Ended ended = Play(std::string(toPaintingPage) + Scroll(330) + Scroll(330) + Take("21") + R"(
wait for Photo1 60
tap Photo1
wait for Paster 60
wait 1
# A thumb rests beside it. Wherever the photo is pushed, its buttons keep clear of those of the page.
press 0 300 20
press 1 350 250
move 1 5 536 0.5
wait 5
release 1
tap Undo
wait 1
expect object Paster
press 1 150 520
move 1 350 234 0.5
wait 5
release 1
tap Home
wait for WandMat 40
quit
)");
    ASSERT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_GT(Painted("Skirt.png"), 1000);
}

TEST_F(PaintingPage, IsLeftOnlyAtTheSecondPressWhenNothingCanBeSaved) {
    // A start would refuse, so it happens while the child plays: a file lies where the pictures would go.
    const std::jthread mishap([data = place.path / "data"](const std::stop_token& over) {
        while (!exists(data / "preferences.json") && !over.stop_requested())
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        remove_all(data / "P008_Doodling");
        std::ofstream(data / "P008_Doodling").put('.');
    });
    const Ended ended = Play(std::string(toPaintingPage) + R"(
drag 300 250 400 250 0.2
wait 0.5
tap Home
wait for HintText 5
wait 5
expect object PaintersTs
# The child can go on.
tap Undo
wait 0.8
expect object Undo/Off
drag 300 250 400 250 0.2
tap Home
wait for WandMat 40
quit
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_NE(ended.output.find("002_1.new can't be made"), std::string::npos);
}

TEST_F(PaintingPage, LeadsToADressThatSomebodyWearsTheNextDay) {
    // The dress jumps onto the first model in the cabinet, and the magic pen is at hand for the next one.
    const Ended ended = Play(std::string(toPaintingPage) + paintAndLeave + R"(
wait 8
tap MagicPen
drag 276 262 945 140 0.5
wait 2
tap Home
wait for BedRoom 20
die
)");
    EXPECT_EQ(ended.output.find("play.txt, line"), std::string::npos) << ended.output;
    Start();
    EXPECT_EQ(WearersInTheBedroom(60), "Npc001");
}

TEST_F(PaintingPage, SavesTheDressWhenTheGameIsStopped) {
    const Ended ended = Play(std::string(toPaintingPage) + "drag 300 250 400 250 0.2\nwait 0.5\nquit\n");
    ASSERT_EQ(ended.code, 0) << ended.lastLine;
    EXPECT_GT(Painted("Skirt.png"), 0);
    Start();
    EXPECT_EQ(WearersInTheBedroom(600), "Model");
}

TEST_F(PaintingPage, KeepsTheDressWhenTheGameIsKilled) {
    // In the middle of the first stroke, right after it, and in the background.
    for (const char* paint : {"press 1 300 250\nmove 1 400 250 5\n", "drag 300 250 400 250 0.2\nwait 0.5\n",
                              "drag 300 250 400 250 0.2\nfocus off\n"}) {
        const Ended ended = Play(std::string(toPaintingPage) + paint + "die\n");
        EXPECT_EQ(ended.output.find("play.txt, line"), std::string::npos) << ended.output;
        EXPECT_GT(Painted("Skirt.png"), 0) << paint;
        Start();
        EXPECT_EQ(WearersInTheBedroom(600), "Model") << paint;
        Sandbox::SandboxObjectManager::FinishWriting();
        Preferences::Open("");
        std::filesystem::remove_all(place.path / "data");
    }
}

TEST_F(PaintingPage, LeadsToOneDressAlsoWhenTheGameIsKilledBeforeItIsSeen) {
    for (const int seconds : {0, 3, 8}) {
        const Ended ended =
            Play(std::string(toPaintingPage) + paintAndLeave + fmt::format("wait {}\ndie\n", seconds));
        EXPECT_EQ(ended.output.find("play.txt, line"), std::string::npos) << ended.output;
        Start();
        EXPECT_EQ(WearersInTheBedroom(600), "Model") << seconds;
        Sandbox::SandboxObjectManager::FinishWriting();
        Preferences::Open("");
        std::filesystem::remove_all(place.path / "data");
    }
}

}  // namespace
}  // namespace game
