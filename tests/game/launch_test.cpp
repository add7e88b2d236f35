// The ways into the game.
#include <cstdlib>
#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/base/text_parts.h"
#include "engine/screen/picture.h"
#include "tests/engine/app/program.h"

using namespace engine;

namespace {

using Launch = Program;

}  // namespace

TEST_F(Launch, LeadsToTheBedroomFirstAndToTheMapLater) {
    const Ended first = Play(R"(
wait for LaunchScreen 1
wait for Girl 5
# Three seconds after the page shows, at the latest.
wait for StartBtn 3.2
tap StartBtn
wait for Bed 10
wait 2
expect log "GotoPage:P003"
tap Home
wait for Garden 10
expect no log "failed:"
)");
    EXPECT_EQ(first.code, 0) << first.lastLine;

    const Ended second = Play(R"(
wait for StartBtn 10
tap StartBtn
wait for Garden 10
expect log "GotoPage:P001"
expect no object Bed
expect no log "failed:"
)");
    EXPECT_EQ(second.code, 0) << second.lastLine;
}

TEST_F(Launch, ExamplesInTextsCanBePlayed) {
    const std::pair<const char*, std::string> texts[] = {{"README.md", "    "},
                                                         {"engine/app/script.h", "//     "}};
    for (const auto& [file, indent] : texts) {
        const std::string text = ReadFile(std::filesystem::path(getenv("KITE_SOURCE_DIR")) / file).value();
        std::string script;
        for (const std::string& line : Split(text.substr(text.find(indent + "wait")), "\n")) {
            if (!line.starts_with(indent)) break;
            script += line.substr(indent.size()) + "\n";
        }
        std::filesystem::remove_all(place.path / "data");
        const Ended ended = Play(script);
        EXPECT_EQ(ended.code, 0) << file << ": " << ended.lastLine;
    }
}

TEST_F(Launch, ButtonsForGrownUpsOpenTheirPopups) {
    const Ended ended = Play(R"(
wait for StartBtn 10
tap SettingBtn
wait for GameSetting 1
wait 1
tap closeBtn
wait 1
expect no object GameSetting
tap ResetBtn
wait for UIPopupResetData 1
wait 1
tap Close
wait 1
expect no object UIPopupResetData
expect no log "failed:"
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(Launch, SomeSettingsAreForOneShopOnly) {
    place.Put("play.txt", R"(
wait for StartBtn 10
tap SettingBtn
wait 1
expect object privacy
expect no object contactus
expect object unregister
expect object doublelist
expect no object rateus
expect no object privacy_settings
)");
    EXPECT_EQ(Run("--script play.txt --channel VIVO").code, 0);
    for (const char* channel : {"AMAZON", "GOOGLE_PLAY"})
        EXPECT_EQ(Run(fmt::format("--script play.txt --channel {}", channel)).lastLine,
                  "play.txt, line 7: expect object unregister: there is no active object \"unregister\"");
}

TEST_F(Launch, DrawsNoMoreLinesThanItNeeds) {
    const auto width = [&](const std::string& screen) {
        size = screen;
        const Ended ended = Play("wait for LaunchScreen 1\nshot launch.png");
        EXPECT_EQ(ended.code, 0) << ended.lastLine;
        const Picture picture = Picture::Decode(ReadFile(place.path / "launch.png").value());
        EXPECT_LE(picture.height, 1080);
        return picture.width;
    };
    EXPECT_EQ(width("2560x1440"), 1920);
    EXPECT_EQ(width("1500x1081"), 1498);
    EXPECT_EQ(width("1600x900"), 1600);
}
