#include "game/developer/daddy.h"

#include <algorithm>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/screen/screen.h"
#include "engine/storage/preferences.h"
#include "game/developer/daddy_command.h"
#include "game/developer/daddy_commands.h"
#include "game/sound/init_audio.h"
#include "game/sound/sound_library.h"
#include "tests/game/popup_page.h"

using namespace engine;
using namespace game::TarnToolBag::WhoIsYourDaddy;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Tried {
    static inline int runs = 0;
    static void Run() { runs++; }
    static void WithArgument(int) {}
};
DADDY_COMMAND(Tried, Run, "Run");
DADDY_COMMAND(Tried, WithArgument, "Run with");

// The console over a page. Its windows answer in the frame after a press.
class DaddyTest : public PopupPage {
 protected:
    DaddyTest() {
        daddy = Daddy::Instance();
        RunFrame();
    }

    // Pixels from the top left.
    static void TapAt(Vec2 place) {
        Fingers::Press({FingerSource::Script, 0}, {place.x, Screen::size().y - place.y});
        Wait(0.1);
        Fingers::Release({FingerSource::Script, 0});
        Wait(0.1);
    }
    static void Drag(Vec2 from, Vec2 to) {
        Fingers::Press({FingerSource::Script, 0}, from);
        Wait(0.1);
        Fingers::Move({FingerSource::Script, 0}, to);
        Wait(0.1);
        Fingers::Release({FingerSource::Script, 0});
        Wait(0.1);
    }
    // A button of the bar over the log, from the left.
    static void TapBar(int button) { TapAt({60 + 105 * button, 35}); }
    // What a log holds, without marks and times.
    static std::vector<std::string> Told(const RichText& log) {
        std::vector<std::string> told;
        for (const RichText::Line& line : log.lines()) {
            std::string text;
            const auto add = [&](std::string_view part, const RichText::Look& look) {
                if (look.thick) text += part;
            };
            RichText::Read(line.text, line.look, add);
            if (!text.empty()) told.push_back(text);
        }
        return told;
    }

    Ref<Daddy> daddy;
};

}  // namespace

TEST_F(DaddyTest, AnErrorOpensIt) {
    Log("Good morning");
    LogWarning("It rains");
    EXPECT_FALSE(daddy->isOpen);
    LogError("The roof leaks");
    EXPECT_TRUE(daddy->isOpen);
    EXPECT_THAT(Told(daddy->errorLog), ElementsAre("The roof leaks"));
    EXPECT_THAT(Told(daddy->warningLog), ElementsAre("It rains"));
    const auto all = Told(daddy->allLog);
    EXPECT_THAT(std::vector(all.end() - 3, all.end()),
                ElementsAre("Good morning", "It rains", "The roof leaks"));
}

TEST_F(DaddyTest, EightFingersOpenItAndButtonsRunCommands) {
    for (int finger = 0; finger < 8; finger++) {
        EXPECT_FALSE(daddy->isOpen);
        // The first lies where the commands will be.
        Fingers::Press({FingerSource::Script, finger}, {100 + 200 * finger, 1000});
        RunFrame();
    }
    EXPECT_TRUE(daddy->isOpen);
    for (int finger = 0; finger < 8; finger++) Fingers::Release({FingerSource::Script, finger});
    Wait(0.1);
    EXPECT_TRUE(EventSystem::Current());
    ASSERT_FALSE(daddy->isLogWindowOpen) << "a finger that was down before pressed a button";

    // The test's own command may come before the console's.
    const auto& marked = DaddyCommandAttribute::Marked();
    int place = 0;
    for (const auto& command : marked) {
        if (!command.CommandInvoker) continue;
        const Vec2 button(240 + 480 * place++, 80);
        TapAt(button);
        if (command.msg == "Run") EXPECT_EQ(Tried::runs, 1);
        if (command.msg == "Show log window") {
            EXPECT_TRUE(daddy->isLogWindowOpen);
            TapBar(1);
            EXPECT_FALSE(daddy->isLogWindowOpen);
        }
        if (command.msg == "Hide This") {
            EXPECT_FALSE(daddy->isOpen);
            daddy->isOpen = true;
        }
    }
    EXPECT_EQ(place, 3);
    EXPECT_TRUE(WasLogged("Method Tried.WithArgument takes the wrong arguments for a rule checker."));
}

TEST_F(DaddyTest, TheLogIsChosenScrolledAndCleared) {
    for (int i = 0; i < 100; i++) Log("line {}", i);
    LogWarning("It rains");
    daddy->isOpen = daddy->isLogWindowOpen = true;
    Wait(0.2);
    const float bottom = daddy->scrollPos.y;
    EXPECT_GT(bottom, 1000) << "the latest lines show";
    TapBar(4);
    EXPECT_NEAR(daddy->scrollPos.y, bottom - 50, 1);
    TapBar(2);
    EXPECT_EQ(daddy->scrollPos.y, 0);
    TapBar(3);
    EXPECT_NEAR(daddy->scrollPos.y, bottom, 1);

    // The text follows the finger, but not beyond its end.
    Drag({900, 500}, {900, 300});
    EXPECT_NEAR(daddy->scrollPos.y, bottom - 200, 1);
    Drag({900, 300}, {900, 800});
    EXPECT_NEAR(daddy->scrollPos.y, bottom, 1);

    TapBar(7);
    EXPECT_EQ(daddy->mPrintType, PrintType::Warning);
    TapBar(0);
    EXPECT_TRUE(daddy->allLog.lines().empty() && daddy->normalLog.lines().empty());
}

TEST(RichText, LongLinesTakeSeveralRows) {
    for (const std::string part : {"kite ", "kite", "<b>kite</b>", "风筝", "<"}) {
        std::string line, rows;
        while (line.size() < 1000) line += part;
        RichText text;
        text.Append(line + "\n");
        for (const RichText::Line& row : text.lines()) {
            EXPECT_LE(row.text.size(), 120) << part;
            if (part == "<b>kite</b>")
                EXPECT_EQ(std::ranges::count(row.text, '<'), std::ranges::count(row.text, '>')) << row.text;
            if (part == "风筝") EXPECT_EQ(row.text.size() % 3, 0) << "a letter was cut in two";
            rows += row.text;
        }
        EXPECT_EQ(rows, line);
    }
}

TEST_F(DaddyTest, ThereIsOnlyOne) {
    const Ref<SceneObject> second = SceneObject::Create("Second");
    second->Add<Daddy>();
    RunFrame();
    EXPECT_FALSE(second);
    LogError("Still there");
    EXPECT_THAT(Told(daddy->errorLog), ElementsAre("Still there"));
}

TEST_F(DaddyTest, CommandsTellWhatSounds) {
    game::InitAudio::Init();
    game::PVLibraryTarnSound::SoundManager::ExecuteEvent("CommonUI_Award");
    RunFrame();
    EXPECT_THAT(DaddyCommands::ShowPlayingSound(""), HasSubstr(" ] is  playing\n"));
}

TEST(DaddyCommands, WriteAndAnswer) {
    Preferences::Set("stars", 3);
    EXPECT_EQ(DaddyCommands::WriteKeyIntValue("stars,5"), ">> stars : 3 --> 5");
    EXPECT_EQ(DaddyCommands::WriteKeyStringValue("name,Milo, the cat"), ">> name :  --> Milo, the cat");
    EXPECT_EQ(DaddyCommands::WriteKeyFloatValue("speed,1.5"), ">> speed : 0 --> 1.5");
    EXPECT_THAT(DaddyCommands::WriteKeyIntValue("stars,many"),
                HasSubstr("<color=red>\"many\" is no number</color>"));
    EXPECT_THAT(DaddyCommands::WriteKeyIntValue("stars"), HasSubstr("<color=red>"));
    EXPECT_EQ(Preferences::Int("stars"), 5);
    Preferences::RemoveAll();
}
