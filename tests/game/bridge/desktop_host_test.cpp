// The bridge as it is on a desktop, with its questions on the screen.
#include "game/bridge/desktop_host.h"

#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/drawing/texture.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"
#include "game/bridge/pv_native.h"
#include "tests/engine/app/program.h"

using namespace engine;
using game::PVNative;
using game::PAVEN::Host;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class DesktopHostTest : public testing::Test {
 protected:
    DesktopHostTest() {
        world::Reset();
        DataFolder::Open(folder.path);
        Preferences::Open(folder.path / "preferences.json");
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        Host::Current(nullptr);
    }
    ~DesktopHostTest() override {
        world::Reset();
        Host::Current(nullptr);
        Preferences::Open({});  // its folder goes
    }

    void AskYesNo(const std::string& question, int tag) {
        native.ShowMessageBoxYesNo("Title", question, tag, [this](int itsTag, const std::string& answer) {
            heard.push_back(std::to_string(itsTag) + answer);
        });
    }

    static void Choose(const std::string& button) {
        SceneObject* found = Scenes::Find(button);
        ASSERT_TRUE(found) << button;
        found->Get<Button>()->onClick();
    }

    static std::string Shown() {
        const SceneObject* message = Scenes::Find("Card/Message");
        return message ? message->Get<Text>()->text : "";
    }

    TemporaryFolder folder;
    PVNative& native = PVNative::Instance();
    std::vector<std::string> heard;
};

TEST_F(DesktopHostTest, TextsOfThePackageAreShownInTheGame) {
    native.OpenURL("Parents/ForParents_en", true);
    EXPECT_EQ(Scenes::Find("Card/Title")->Get<Text>()->text, "For parents");
    EXPECT_NE(Shown(), "");
}

TEST_F(DesktopHostTest, QuestionsComeOneAfterTheOther) {
    AskYesNo("Again?", 5);
    native.ShowMessageBox("Only a word");
    EXPECT_EQ(Shown(), "Again?");
    Choose("MessageYes");
    EXPECT_THAT(heard, IsEmpty()) << "the answer belongs to the next frame";
    EXPECT_EQ(Shown(), "Only a word");
    RunFrame();
    EXPECT_THAT(heard, ElementsAre("5Y"));
    EXPECT_FALSE(Scenes::Find("MessageNo"));
    Choose("MessageOk");
    EXPECT_EQ(Shown(), "");
}

TEST_F(DesktopHostTest, ANewerQuestionOfAKindTakesThePlaceOfTheOlder) {
    AskYesNo("Old?", 1);
    AskYesNo("New?", 2);
    EXPECT_EQ(Shown(), "New?");
    Choose("MessageNo");
    EXPECT_EQ(Shown(), "");
    RunFrame();
    EXPECT_THAT(heard, ElementsAre("2N"));
}

TEST_F(DesktopHostTest, WhetherToStopIsAskedAtOnce) {
    native.ShowMessageBox("A long text for parents");
    native.CallAction_Void(PVNative::Action::ACTION_VOID_CONFIRM_QUIT, "");
    ASSERT_TRUE(Scenes::Find("MessageNo")) << "it waits behind the text";
    Choose("MessageNo");
    EXPECT_EQ(Shown(), "A long text for parents");
    Choose("MessageOk");
    EXPECT_EQ(Shown(), "");
}

TEST_F(DesktopHostTest, AQuestionStaysWhenThePageChanges) {
    AskYesNo("Still there?", 1);
    Scenes::Load("P003BedRoom");
    RunFrame();
    EXPECT_EQ(Shown(), "Still there?");
}

TEST_F(DesktopHostTest, WhatCantBeShownCountsAsNo) {
    Resources::Open(folder.path);
    AskYesNo("Delete all?", 1);
    RunFrame();
    EXPECT_THAT(heard, ElementsAre("1N"));
}

TEST_F(DesktopHostTest, AnswersForADesktop) {
    EXPECT_EQ(native.GetChannelName(), "AMAZON");
    EXPECT_EQ(native.GetDeviceUID().size(), 36u);
    EXPECT_EQ(native.GetDeviceUID(), native.GetDeviceUID());
    EXPECT_EQ(native.GetDeviceType(), "unknown");
    EXPECT_FALSE(native.IsInterstitialReady());
    EXPECT_TRUE(native.CheckPermission("android.permission.CAMERA"));
    EXPECT_EQ(native.GetGDPRAdsConsent(), game::PAVEN::GDPRConsentStatus::SDK_NOT_INITIALIZED);
    // The camera is a thing that it has not: whoever waits for it hears what a child answers who leaves it.
    native.ShowARCamera(
        3, "", false, false, false, false,
        [&](int tag, const std::string& photo) { heard.push_back(std::to_string(tag) + photo); }, false, "");
    RunFrame();
    EXPECT_THAT(heard, ElementsAre("0"));
}

TEST_F(DesktopHostTest, OpensOnlyLinks) {
    for (const char* link : {"file:///etc/passwd", "xterm", "https://a.example/\" x", "javascript:1"}) {
        native.OpenURL(link);
        EXPECT_TRUE(WasLogged(fmt::format("This is no link that can be opened: {}", link)));
    }
    native.OpenURL("https://kite.example/parents", true);
    EXPECT_TRUE(WasLogged("Would open https://kite.example/parents"));
    native.SendEMail("us@kite.example", "Hello & hi", "Grüße", "");
    EXPECT_TRUE(WasLogged("mailto:us@kite.example?subject=Hello%20%26%20hi&body=Gr%C3%BC%C3%9Fe"));
}

TEST_F(DesktopHostTest, PhotosLieInAFolderOfTheirOwn) {
    const Picture red(2, 2, {255, 0, 0, 255});
    // Wherever the name would lead.
    for (int photo = 0; photo < 2; photo++)
        native.SaveTextureToSystemAlbum(Texture::Create(red), "../../Kite");
    std::vector<std::filesystem::path> photos;
    for (const auto& file : std::filesystem::directory_iterator(folder.path / "Pictures/Kite"))
        photos.push_back(file.path());
    ASSERT_EQ(photos.size(), 2u) << "one taken in the same second took its place";
    EXPECT_EQ(Picture::Decode(ReadFile(photos[0]).value()).pixels, red.pixels);

    native.SaveTextureToSystemAlbum(Texture::Create(red), "..");
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
        EXPECT_NE(file.path().extension(), ".png") << file.path();
}

class QuitQuestion : public Program {};

TEST_F(QuitQuestion, IsAnsweredWithAFinger) {
    const Ended ended = Play(R"(
wait for StartBtn 5
key escape
wait for MessageNo 1
wait 0.5
tap 96 18               # the start button behind the question
tap MessageNo
wait 1
expect no object MessageNo
expect object StartBtn
key escape
wait for MessageYes 1
tap MessageYes
wait 1
)");
    EXPECT_THAT(ended.lastLine, testing::HasSubstr("the program ended meanwhile"));
}

}  // namespace
