// A party: drinks, a grill, a cannon, music, and a stage on which one dances.
#include <gtest/gtest.h>

#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/common/change_food_state.h"
#include "game/props/party/audio_map_data_handler.h"
#include "game/props/party/click_mixer.h"
#include "game/props/party/custom_action_after_contact_drink_machine.h"
#include "game/props/party/custom_action_click_acoustics.h"
#include "tests/game/next_day.h"

namespace game::Sandbox {
namespace {

class PartyHall : public NextDay {
 protected:
    // The whole hall is in view.
    PartyHall() { size = "1920x432"; }

    static void Wait(double seconds) {
        for (const double end = Clock::Now() + seconds; Clock::Now() < end;) RunFrame();
    }
    static SceneObject& Find(std::string_view name) {
        SceneObject* found = Scenes::Find(name);
        if (!found) throw std::runtime_error("there is no " + std::string(name));
        return *found;
    }
    static void Tap(std::string_view slot) { Find(slot).Need<SandboxSlot>().onClick()(); }
    static bool isPlaying(const char* instrument) { return Find(instrument).NeedPath("Main/Play").active(); }
    static std::string PictureOf(const std::string& object) {
        return Find(object).Need<SpriteRenderer>().sprite->path;
    }
};

TEST_F(PartyHall, GoesOnAfterTheGameWasKilled) {
    const auto played = Play(R"(
wait for StartBtn 20
tap StartBtn
wait 9
tap Home
wait for Party 20
wait 12
tap Party
wait 9
press 0 Cup1
move 0 DrinkMachine/Main/DrinkMechine1/Tap 0.5
wait 2
release 0
press 0 GrapeBottle
move 0 Cup1 0.5
wait 2
release 0
drag Hotdog BarbecuePlate 0.5
drag CannonBall_P005_01 Cannon/Container 0.5

# Three dance on the second stage, two of them from the cart. No balloons stand before them.
press 0 BalloonBunch
move 0 500 40 0.5
release 0
tap Mixer/Main/Buttons/Button2
drag Npc008 Stage_P005/Main/Bars 0.5
tap NpcListButton
wait 3
press 0 NpcContainer/Npc003
move 0 330 300 0.3
move 0 880 300 0.5
release 0
wait 1
press 0 NpcContainer/Npc001
move 0 160 300 0.3
move 0 1080 300 0.5
release 0
wait 1
# A hat is let go below the room's edge, over the cart before the mixer.
press 0 HeadWear1
move 0 1144 60 0.5
release 0
wait 2
tap Close/Touch
wait 2
drag Npc003 Stage_P005/Main/Spotlight2 0.5
drag Npc001 Stage_P005/Main/Spotlight1 0.5
wait 2
tap Drumkit
wait 20
die
)");
    EXPECT_EQ(played.code, 137) << played.lastLine;

    Start();
    Visit(PageNumber::P005);
    Wait(1);
    const auto& cup = Find("Cup1").Need<CustomActionAfterContactDrinkMachine>();
    EXPECT_GT(cup.liquidprogress(), 0.1f);
    EXPECT_GT(cup.sp->material().GetColor("_Color1").b, 0.8f) << "grape juice, no longer orange";
    EXPECT_EQ(Find("Hotdog").Need<SandboxObject>().mainSlot()->Need<ChangeFoodState>().CurrentState(),
              ChangeFoodState::BBQ);

    auto& stage = Find("Stage_P005").Need<ChangeStage>();
    EXPECT_EQ(ChangeStage::BGMindex, 2);
    EXPECT_EQ(PictureOf("Speaker/Main/Sprite"), "Contents/P005Party/Textures/Build/Bu_P005_Stage002_007.dyn");
    EXPECT_EQ(stage.dancecount, 3);
    for (const char* name : {"Npc001", "Npc003", "Npc008"})
        EXPECT_TRUE(Characters::DeployersGenerator::Of(Find(name).Need<SandboxObject>())
                        ->animatorDeployer()
                        ->isDancing())
            << name;

    EXPECT_GT(Find("HeadWear1").Need<SandboxObject>().order(), Find("Mixer").Need<SandboxObject>().order());

    // Who plays an instrument doesn't want the stage's music, and the other way round.
    EXPECT_TRUE(isPlaying("Drumkit"));
    EXPECT_FALSE(stage.IsPlay);
    Tap("Speaker/Main");
    EXPECT_TRUE(stage.IsPlay);
    EXPECT_FALSE(isPlaying("Drumkit"));
    Tap("Piano/Main");
    EXPECT_FALSE(stage.IsPlay);
}

TEST(AudioMapDataGenerator, TellsHowLoudABandIs) {
    const AudioMapDataGenerator music;
    const std::pair<float, float> levels[] = {
        {0, 0}, {1, 1}, {1e-3f, 24 / 144.f}, {1e-4f, 0}, {100, 64 / 144.f}};
    for (const auto& [band, level] : levels) EXPECT_NEAR(music.SpectrumToDB(band), level, 1e-4f) << band;

    float shown = 0;
    AudioMapDataGenerator::Follow(shown, 1, 0.5f, 0.02f);
    EXPECT_FLOAT_EQ(shown, 0.5f);
    AudioMapDataGenerator::Follow(shown, 0, 0.5f, 0.02f);
    EXPECT_FLOAT_EQ(shown, 0.49f);
}

}  // namespace
}  // namespace game::Sandbox
