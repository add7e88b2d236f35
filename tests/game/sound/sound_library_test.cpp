#include "game/sound/sound_library.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "game/sound/bank/sound_bank.h"
#include "game/sound/init_audio.h"
#include "game/sound/pv_sound_system.h"

namespace game::PVLibraryTarnSound {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Plays sounds of the package, as a bank of its own tells. A frame takes 1/60 s of the mixer's clock.
class SoundLibraryTest : public testing::Test {
 protected:
    SoundLibraryTest() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Scenes::CreateEmpty("Page");
        SceneObject* eye = SceneObject::Create("MainCamera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        InitAudio::Init();
    }
    ~SoundLibraryTest() override {
        system().StopAllSound();
        RunFrame();
        world::Reset();
        Clock::Step(0);
    }

    void Bank(std::string_view text) {
        bank_ = new SoundBank(text);
        SoundManager::RegisterLoadAssetCallBack(
            [bank = bank_](std::string_view path) { return bank->Find(path); });
        SoundManager::ResetPvSoundResources();
        system().StopAllSound();
    }
    static double LengthOf(const std::string& clip) {
        return Resources::Load<SoundClip>("Sounds/Touches/" + clip)->length();
    }

    static void Fire(const char* event, const SceneObject* place = nullptr) {
        SoundManager::ExecuteEvent(event, place);
        RunFrame();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; i++) RunFrame();
    }
    static PlayContainerSystem& system() { return PVSoundSystem::Instance().playContainerSystem(); }

    // The clips that play, in alphabetical order; those that play twice stand there twice.
    static std::vector<std::string> Playing() {
        std::vector<std::string> names;
        for (const auto& [name, plays] : system().plays().GetTruePlayContainer())
            names.insert(names.end(), plays.size(), name);
        return names;
    }
    static std::shared_ptr<Track> Source(const char* container) {
        const auto plays = system().plays().GetContainerCache(container);
        return plays.empty() ? nullptr : plays.front().containerPlayerBase->GetAudioSource();
    }
    static bool IsHeard(const char* container) {
        const auto source = Source(container);
        return source &&
               std::ranges::any_of(source->Wave(), [](float sample) { return std::abs(sample) > 1e-4f; });
    }
    // Frames until nothing plays any more.
    static int FramesToTheEnd() {
        for (int i = 0; i < 5000; i++, RunFrame())
            if (Playing().empty()) return i;
        return -1;
    }

 private:
    Ref<SoundBank> bank_;
};

TEST_F(SoundLibraryTest, ATouchIsHeardAtOnce) {
    Bank("UI_Button");
    SoundManager::ExecuteEvent("UI_Button");
    Frames(2);
    EXPECT_TRUE(IsHeard("UI_Button"));
    EXPECT_NEAR(FramesToTheEnd(), LengthOf("UI_Button") * 60, 3);
}

TEST_F(SoundLibraryTest, LoopsEndAfterTheirPassesOrWhenTheyAreStopped) {
    Bank("UI_Button     loop, mLoopsType NoOfLoops, mLoopsCount 3\nUI_ClickIcon    loop");
    Fire("UI_Button");
    EXPECT_NEAR(FramesToTheEnd(), 3 * LengthOf("UI_Button") * 60, 3);

    // A page that loads for long holds no frame: all that went by counts.
    Fire("UI_ClickIcon");
    const double length = LengthOf("UI_ClickIcon");
    Mixer::BeginFrame(10 * length);
    Frames(4);
    EXPECT_LT(Source("UI_ClickIcon")->position(), length);
    EXPECT_TRUE(IsHeard("UI_ClickIcon"));
    Fire("UI_ClickIcon_Stop");
    EXPECT_NEAR(FramesToTheEnd(), 0.2 * 60, 2);
}

TEST_F(SoundLibraryTest, AStopAtOnceOvertakesOneThatFades) {
    Bank("UI_Button     loop\non Silence    stopAll fade 1; stopAll");
    Fire("UI_Button");
    Fire("Silence");
    EXPECT_EQ(system().voices().ActiveListCount(), 0);
}

TEST_F(SoundLibraryTest, LimitsEndTheEldestOrRefuseTheNewest) {
    Bank(R"(
Few          limit 2
    CommonUI_Popup
    CommonUI_Wrong
    Alone    random, ignoreParent true
        UI_Button
One          discardType DiscardNewest, limit 1
    UI_ListOpen
    UI_CloseWindow
)");
    Fire("CommonUI_Popup");
    Fire("CommonUI_Wrong");
    Fire("Alone");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Popup", "CommonUI_Wrong", "UI_Button"));
    Frames(2);
    Fire("CommonUI_Wrong");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Wrong", "CommonUI_Wrong", "UI_Button"));
    Fire("UI_ListOpen");
    Fire("UI_CloseWindow");
    EXPECT_THAT(Playing(), testing::Not(testing::Contains("UI_CloseWindow")));
}

TEST_F(SoundLibraryTest, WhatHappensToSeveralAtOnceIsHeardOnce) {
    Bank("CommonUI_Award");
    Fire("CommonUI_Award");
    Fire("CommonUI_Award");
    EXPECT_EQ(Playing().size(), 1);
    for (int i = 0; i < 5; i++) {
        Frames(2);
        Fire("CommonUI_Award");
    }
    EXPECT_EQ(Playing().size(), 3);
}

TEST_F(SoundLibraryTest, AnExclusionHoldsOnlyAsLongAsItSays) {
    Bank(
        "CommonUI_Award\nUI_Button\non Quiet  play UI_Button unless CommonUI_Award\n"
        "on Short  play UI_Button unless CommonUI_Award 0.1");
    Fire("CommonUI_Award");
    Fire("Quiet");
    Fire("Short");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award"));
    Frames(10);
    Fire("Quiet");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award"));
    Fire("Short");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award", "UI_Button"));
}

TEST_F(SoundLibraryTest, StopsAndPausesReachWhatStillWaits) {
    Bank(R"(
Group
    CommonUI_Award
on Both      play CommonUI_Award delay 0.5; stop Group delay 0.25
on Later     play CommonUI_Award delay 0.5
on Hold      pause Group
on GoOn      resume Group
on Again     stop Group; play CommonUI_Award
)");
    Fire("Both");
    Frames(40);
    EXPECT_THAT(Playing(), IsEmpty());

    Fire("Later");
    Frames(10);
    Fire("Hold");
    Frames(60);
    EXPECT_THAT(Playing(), IsEmpty());
    Fire("GoOn");
    Frames(10);
    EXPECT_THAT(Playing(), IsEmpty());
    Frames(12);
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award"));

    // What was made after the stop is not stopped.
    Fire("Again");
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award"));
}

TEST_F(SoundLibraryTest, ASoundPlaysAtItsPitchToTheEnd) {
    Bank(R"(
UI_Button     pitch 2
on Hold       pause UI_Button
on Slowly     pitch UI_Button 0.5 valueType Absolute
on GoOn       resume UI_Button
)");
    const double length = LengthOf("UI_Button");
    // The second play takes over what the first one has left behind.
    for (int i = 0; i < 2; i++) {
        Fire("UI_Button");
        const double place = Source("UI_Button")->position();
        Frames(3);
        EXPECT_NEAR(Source("UI_Button")->position() - place, 2 * 3 / 60.0, 0.001);
        EXPECT_NEAR(FramesToTheEnd(), length / 2 * 60 - 3, 2);
    }

    Fire("UI_Button");
    Fire("Hold");
    const double place = Source("UI_Button")->position();
    Fire("Slowly");
    Frames(3);
    Fire("GoOn");
    EXPECT_NEAR(FramesToTheEnd(), (length - place) / 0.5 * 60, 3);
}

TEST_F(SoundLibraryTest, APauseKeepsThePlace) {
    Bank("CommonUI_Award\non Hold  pause CommonUI_Award\non GoOn  resume CommonUI_Award");
    Fire("CommonUI_Award");
    Frames(6);
    Fire("Hold");
    const double place = Source("CommonUI_Award")->position();
    Frames(60);
    EXPECT_FALSE(IsHeard("CommonUI_Award"));
    EXPECT_DOUBLE_EQ(Source("CommonUI_Award")->position(), place);
    Fire("GoOn");
    Frames(2);
    EXPECT_NEAR(Source("CommonUI_Award")->position(), place + 2 / 60.0, 1.1 / 60.0);
    EXPECT_TRUE(IsHeard("CommonUI_Award"));
}

TEST_F(SoundLibraryTest, ALoopWithADelayBelowZeroGoesOnWithoutOne) {
    Bank("UI_Button     loop, delay -5");
    Fire("UI_Button");
    Frames(60);
    EXPECT_TRUE(IsHeard("UI_Button"));
}

TEST_F(SoundLibraryTest, AShuffleRepeatsNothingBeforeAllHadTheirTurn) {
    Bank("Any     random, shuffle\n    UI_Button\n    UI_ClickIcon\n    UI_ClickMenu");
    std::vector<std::string> played;
    for (int i = 0; i < 60; i++) {
        Fire("Any");
        ASSERT_EQ(Playing().size(), 1u);
        played.push_back(Playing().front());
        FramesToTheEnd();
    }
    for (size_t i = 1; i < played.size(); i++) EXPECT_NE(played[i], played[i - 1]);
    for (size_t i = 0; i < played.size(); i += 3)
        EXPECT_EQ(std::set(played.begin() + i, played.begin() + i + 3).size(), 3u);
}

TEST_F(SoundLibraryTest, GroupsPlayTheirChildrenInOrderOrTogether) {
    Bank(R"(
Row       sequence, continue
    UI_Button
    UI_ClickIcon
Chord     blend
    CommonUI_Award
    CommonUI_Popup
    Full  blend, limit 0
        CommonUI_Wrong
)");
    Fire("Row");
    EXPECT_THAT(Playing(), ElementsAre("UI_Button"));
    Frames(static_cast<int>(LengthOf("UI_Button") * 60) + 2);
    EXPECT_THAT(Playing(), ElementsAre("UI_ClickIcon"));
    EXPECT_GE(FramesToTheEnd(), 1);
    EXPECT_FALSE(system().plays().HasPlay("Row"));

    Fire("Chord");
    EXPECT_DOUBLE_EQ(Source("CommonUI_Award")->position(), Source("CommonUI_Popup")->position());
    FramesToTheEnd();
    EXPECT_FALSE(system().plays().HasPlay("Chord"));
}

TEST_F(SoundLibraryTest, WhatSoundsAtAnObjectEndsWithIt) {
    Bank(
        "Near           loop, here\n    UI_Button\n    Calls    random, continue\n        "
        "UI_ClickIcon\nCommonUI_Award");
    const Ref<SceneObject> fountain = SceneObject::Create("Fountain");
    for (const char* event : {"UI_Button", "Calls", "CommonUI_Award"}) Fire(event, fountain.get());
    Frames(2);
    EXPECT_TRUE(IsHeard("UI_Button"));
    fountain->active(false);
    Frames(4);
    EXPECT_FALSE(IsHeard("UI_Button"));
    EXPECT_TRUE(IsHeard("CommonUI_Award"));
    Destroy(fountain);
    Frames(2);
    EXPECT_THAT(Playing(), ElementsAre("CommonUI_Award"));
}

TEST_F(SoundLibraryTest, AStopAtAnObjectLeavesOthersAlone) {
    Bank("Drinks    loop, here\n    UI_Button");
    const Ref<SceneObject> mum = SceneObject::Create("Mum"), dad = SceneObject::Create("Dad");
    for (const auto& who : {mum, dad}) Fire("UI_Button", who.get());
    EXPECT_THAT(Playing(), ElementsAre("UI_Button", "UI_Button"));
    Fire("UI_Button_Stop", mum.get());
    Frames(15);
    EXPECT_THAT(Playing(), ElementsAre("UI_Button"));
    Fire("Drinks_Stop", dad.get());
    EXPECT_NEAR(FramesToTheEnd(), 0.2 * 60, 2);

    for (const auto& who : {mum, dad}) Fire("UI_Button", who.get());
    Fire("UI_Button_Stop");
    EXPECT_NEAR(FramesToTheEnd(), 0.2 * 60, 2);
}

TEST_F(SoundLibraryTest, VolumesFadeAndMutesAreKept) {
    Bank("Group       loop\n    CommonUI_Award\non Soft    volume Group -6\non Loud    resetVolume Group");
    Fire("CommonUI_Award");
    Fire("CommonUI_Award_Mute");
    Frames(18);
    EXPECT_FALSE(IsHeard("CommonUI_Award"));
    Fire("CommonUI_Award_UnMute");
    Frames(18);
    EXPECT_TRUE(IsHeard("CommonUI_Award"));

    Fire("MuteOther");
    Frames(3);
    EXPECT_FALSE(IsHeard("CommonUI_Award"));
    EXPECT_EQ(Preferences::Int("PVSOUNDDISKCACHE_OTHER", 1), 0);
    EXPECT_TRUE(SoundManager::IsOtherMute());
    EXPECT_FALSE(SoundManager::IsBGMMute());
    Fire("UnMuteOther");
    Frames(3);
    EXPECT_TRUE(IsHeard("CommonUI_Award"));
}

}  // namespace
}  // namespace game::PVLibraryTarnSound
