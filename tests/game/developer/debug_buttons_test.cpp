#include "game/developer/add_debug_buttons.h"

#include <cmath>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/input/keys.h"
#include "engine/storage/preferences.h"
#include "engine/ui/text.h"
#include "game/characters/face/animator_manager.h"
#include "game/frame/views/anti_addition_tip.h"
#include "game/sandbox/objects/sandbox_settings.h"
#include "game/services/experiments/ab_test_manager.h"
#include "tests/game/popup_page.h"

using namespace engine;
using game::Sandbox::SandboxSettings;

namespace {

class DebugButtonsTest : public PopupPage {
 protected:
    DebugButtonsTest() {
        SceneObject::Create("Developer")->Add<game::DebugTools::AddDebugButtons>();
        RunFrame();
    }
    ~DebugButtonsTest() override { Preferences::RemoveAll(); }

    static bool isShown() { return Scenes::Find("[DebugButtons]/ScrollView"); }
    static void Open() {
        Keys::Press("f4");
        RunFrame();
        Keys::Release("f4");
        RunFrame();
        ASSERT_TRUE(isShown());
    }
    // Opens the panel first.
    static void Press(const std::string& button) {
        Open();
        const SceneObject* found = Scenes::Find("[DebugButtons]/ScrollView/Viewport/Content/" + button);
        ASSERT_TRUE(found) << button;
        Tap(found);
        EXPECT_FALSE(isShown()) << button;
    }
};

}  // namespace

TEST_F(DebugButtonsTest, FourFingersOrAKeyOpenThePanel) {
    EXPECT_FALSE(isShown());
    Press("Close");
    for (int finger = 0; finger < 4; finger++) {
        EXPECT_FALSE(isShown()) << finger;
        Fingers::Press({FingerSource::Script, finger}, {100.0f + 40 * finger, 20});
        RunFrame();
    }
    EXPECT_TRUE(isShown());
    for (int finger = 0; finger < 4; finger++) Fingers::Release({FingerSource::Script, finger});
    RunFrame();
}

TEST_F(DebugButtonsTest, TheFrameRateComesAndGoes) {
    const auto canvas = [] { return Scenes::Find("[FPSCounter]")->Get<Canvas>(); };
    Press("FPS");
    for (const double end = Clock::RealNow() + 1.1; Clock::RealNow() < end;) RunFrame();
    const std::string text = canvas()->object().GetBelow<Text>()->text;
    EXPECT_TRUE(text.starts_with("FPS: ") && text.ends_with(".0 MB")) << text;
    EXPECT_GT(std::stof(text.substr(5)), 0);
    Press("FPS");
    EXPECT_FALSE(canvas()->enabled());
    Press("FPS");
    EXPECT_TRUE(canvas()->enabled());
}

TEST_F(DebugButtonsTest, SwitchesDoWhatTheySay) {
    Press("TimeScaleX5");
    EXPECT_EQ(Clock::Scale(), 5);
    Press("TimeScaleX1");
    EXPECT_EQ(Clock::Scale(), 1);

    Press("LowMemoryMode On");
    EXPECT_TRUE(SandboxSettings::isLowMemoryMode);
    Press("LowMemoryMode Off");
    EXPECT_FALSE(SandboxSettings::isLowMemoryMode);

    Press("BGroup");
    EXPECT_EQ(Preferences::Text(game::AbTestManager::ABTESTSIGN()), "b");
    Press("ClearAllPersistentData");
    EXPECT_FALSE(Preferences::Has(game::AbTestManager::ABTESTSIGN()));

    Press("CloseUI");
    EXPECT_FALSE(Scenes::Find("PopupUI"));
    Press("OpenUI");
    EXPECT_TRUE(Scenes::Find("PopupUI"));

    const auto people = game::Characters::AnimatorManager::Instance();
    Press("CloseNpcEmojiAnimation");
    EXPECT_TRUE(people->isEmojiAnimationOff);
    Press("OpenNpcEmojiAnimation");
    EXPECT_FALSE(people->isEmojiAnimationOff);

    const auto* tip = SceneObject::Create("AntiAdditionTip")->Add<game::AntiAdditionTip>();
    Press("修改实名认证游玩时间");
    EXPECT_EQ(tip->playTime, 3540);
    EXPECT_TRUE(WasLogged("修改实名认证游玩时间:3540"));
}
