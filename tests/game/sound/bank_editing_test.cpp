#include <cstdlib>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/sound_bank.h"
#include "game/sound/init_audio.h"
#include "game/sound/pv_sound_system.h"
#include "game/sound/sound_library.h"

namespace game::PVLibraryTarnSound {
namespace {

using testing::ElementsAre;

// Changes a bank as an authoring tool does, also while it plays.
class BankEditingTest : public testing::Test {
 protected:
    BankEditingTest() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Scenes::CreateEmpty("Page");
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        InitAudio::Init();
        const Ref<SoundBank> bank = new SoundBank("Group\n    Inner    limit 2\n        UI_Button    loop");
        SoundManager::RegisterLoadAssetCallBack([bank](std::string_view path) { return bank->Find(path); });
        SoundManager::ResetPvSoundResources();
    }
    ~BankEditingTest() override {
        PVSoundSystem::Instance().playContainerSystem().StopAllSound();
        RunFrame();
        InitAudio::Init();
        SoundManager::ResetPvSoundResources();
        world::Reset();
        Clock::Step(0);
    }

    static Ref<TreeAsset> tree() { return PVSoundResources::instance()->treeAsset(); }
    template <class Element>
    static std::vector<std::string> Names(const std::vector<std::shared_ptr<Element>>& list) {
        std::vector<std::string> names;
        for (const auto& each : list) names.push_back(each->name);
        return names;
    }
};

TEST_F(BankEditingTest, AGroupCanGoWhileSomethingBelowItPlays) {
    SoundManager::ExecuteEvent("UI_Button");
    RunFrame();
    SubSoundEvent stop(ExecuteSoundType::Stop, tree()->GetContainerTreeElementByName("UI_Button").get());
    EXPECT_TRUE(stop.containerTreeElement());
    tree()->DeleteContainer(tree()->GetContainerTreeElementByName("Group"));
    EXPECT_THAT(Names(tree()->treeElements), ElementsAre("Audio_Mixer"));
    for (int i = 0; i < 60; i++) RunFrame();

    // Nothing names it any more.
    stop.RefreshInfo();
    EXPECT_EQ(stop.referenceContainerBox.referenceID, -1);
}

}  // namespace
}  // namespace game::PVLibraryTarnSound
