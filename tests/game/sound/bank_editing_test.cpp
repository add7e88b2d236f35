#include <cstdlib>
#include <limits>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_bank.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/string_extension.h"
#include "game/sound/bank/tree_element_utility.h"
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

TEST_F(BankEditingTest, NewElementsGetNamesAndNumbersOfTheirOwn) {
    const Ref<PVSoundResources> bank = PVSoundResources::instance();
    bank->soundAddID = std::numeric_limits<int32_t>::max() - 1;
    const ContainerTreeElementPtr added =
        tree()->AddContainer(tree()->GetContainerTreeElementByName("Inner"), ContainerType::RandomContainer);
    EXPECT_EQ(added->name, "RandomContainer0");
    // The bank's own have the numbers up to 9.
    EXPECT_EQ(added->id, 10);
    EXPECT_THAT(Names(tree()->treeElements),
                ElementsAre("Audio_Mixer", "Group", "Inner", "UI_Button", "RandomContainer0"));
    EXPECT_EQ(SoundFileUtil::GetContainerPath(ContainerType::SoundSFX, "Foo").second, "Foo0");
    EXPECT_EQ(SoundFileUtil::GetContainerPath(ContainerType::SoundSFX, "Foo7").second, "Foo8");

    std::vector<ContainerTreeElementPtr> copies;
    int next = 100;
    TreeAsset::AddSubTreeByElement(copies, *tree()->GetContainerTreeElementByName("Inner"), next);
    EXPECT_THAT(Names(copies), ElementsAre("Inner", "UI_Button", "RandomContainer0"));
    EXPECT_EQ(next, 103);
    EXPECT_THAT(Names(tree()->GetSubTreeByElement(*tree()->GetContainerTreeElementByName("Group"))),
                ElementsAre("root", "Inner", "UI_Button", "UI_Button", "RandomContainer0"));
    const Ref<MixerListAsset> mixers = bank->mixerListAsset();
    EXPECT_THAT(Names(mixers->GetSubTreeByElement(*mixers->mixerList[1])),
                ElementsAre("Root", "BGM", "SFX", "VO"));
}

TEST_F(BankEditingTest, EventsFollowTheirContainers) {
    const ContainerTreeElementPtr group = tree()->GetContainerTreeElementByName("Group");
    const Ref<SoundEvent> event = new SoundEvent;
    SubSoundEvent& action = event->elementList.emplace_back(ExecuteSoundType::Stop, group.get());
    for (int i = 0; i < 3; i++) action.AddIgnore();
    for (int i = 0; i < 2; i++) action.SetIgnore(i, group.get());
    EXPECT_TRUE(action.TraverseAllElementCheckIsIgnore(*tree()->GetContainerTreeElementByName("UI_Button")));
    event->ReferenceContainerRename("Group", "All");
    EXPECT_EQ(action.GetContainerName(), "All");
    event->ReferenceContainerDelete("All");
    EXPECT_EQ(action.referenceContainerBox.referenceID, -1);
    EXPECT_EQ(action.mIgnoreList.size(), 1u);
}

TEST(SoundRecordsTest, CountAsTheyAreTold) {
    SequenceContainer row;
    std::vector<int> played;
    for (int i = 0; i < 4; i++) played.push_back(row.OrderIndex(3));
    row.ResetIndex();
    for (int i = 0; i < 4; i++) played.push_back(row.ReverseIndex(3));
    EXPECT_THAT(played, ElementsAre(0, 1, 2, 0, 2, 1, 0, 2));

    ReferenceAudioClipBox clips;
    for (int i = 0; i < 3; i++) clips.AddAudioClip();
    clips.RemoveByIndex(1);
    EXPECT_EQ(clips.useIndex, 1);
    clips.RemoveByIndex(1);
    EXPECT_EQ(clips.useIndex, 0);

    const AdditionBasicData wrongWayRound{0.5f, -0.5f, 0, 1, true}, narrow{0.2f, 0.205f, 0, 1, true};
    EXPECT_EQ(wrongWayRound.GetAddition(), 0);
    EXPECT_EQ(narrow.GetAddition(), 0.205f);
    SoundSourceConfig3D far;
    far.SetMaxDistance(0.5f);
    EXPECT_FLOAT_EQ(far.mMaxDistance, 1.1f);

    EXPECT_FLOAT_EQ(RuntimeUtils::RoundValueSaveDigits(0.25f, 1), 0.2f);
    EXPECT_FLOAT_EQ(RuntimeUtils::RoundValueSaveDigits(0.35f, 1), 0.4f);
    EXPECT_EQ(StringExtension::FormatSearchStr("Toy_1"), "Toy_1");
    EXPECT_EQ(StringExtension::FormatSearchStr("Toy 1"), "");
    EXPECT_EQ(StringExtension::Format("Sounds\\\\Toys"), "Sounds/Toys");
    using From = CreateEventByContainerType;
    EXPECT_EQ(RuntimeUtils::CreateEventByContainerTypeToExecuteSoundType(From::Play_Mutex_Self),
              ExecuteSoundType::Play);
    EXPECT_EQ(RuntimeUtils::CreateEventByContainerTypeToExecuteSoundType(From::ResetLPF),
              ExecuteSoundType::ResetLPF);
}

TEST(SoundTreesTest, AreRefusedWhenTheirDepthsDontFit) {
    const auto fault = [](const std::vector<int>& depths) -> std::string {
        std::vector<std::shared_ptr<AudioTreeElement>> list;
        for (const int depth : depths) {
            list.push_back(std::make_shared<AudioTreeElement>());
            list.back()->depth = depth;
        }
        try {
            const auto root = TreeElementUtility::ListToTree(list);
            return std::to_string(root->children.size());
        } catch (const std::invalid_argument& error) {
            return error.what();
        }
    };
    EXPECT_EQ(fault({-1, 0, 1, 1, 0}), "2");
    EXPECT_EQ(fault({-1}), "0");
    EXPECT_THAT(fault({}), testing::HasSubstr("count is 0"));
    EXPECT_THAT(fault({-1, 0, 2}), testing::EndsWith("Index 1 has depth 0 while index 2 has depth 2"));
    EXPECT_THAT(fault({-1, 0, -1}), testing::HasSubstr("Only the first item"));
    EXPECT_THAT(fault({-1, -1}), testing::HasSubstr("Only the first item"));
}

}  // namespace
}  // namespace game::PVLibraryTarnSound
