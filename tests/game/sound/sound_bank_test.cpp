#include "game/sound/bank/sound_bank.h"

#include <cstdlib>
#include <filesystem>
#include <regex>
#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/base/value.h"
#include "game/foundation/setting_asset.h"
#include "game/sound/bank/containers.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/init_audio.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

namespace game::PVLibraryTarnSound {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

class SoundBankTest : public testing::Test {
 protected:
    SoundBankTest() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        InitAudio::Init();
    }

    static std::set<std::string> EventNames() {
        std::set<std::string> names;
        const Ref<EventListAsset> events = PVSoundResources::instance()->eventListAsset();
        for (const auto& element : events->soundEventList) names.insert(element->name);
        for (const Ref<SoundEvent>& event : events->noEnterTreeList) names.insert(event->name);
        return names;
    }

    ErrorLines errors;
};

TEST_F(SoundBankTest, HasALineForEverySound) {
    const Ref<TreeAsset> tree = PVSoundResources::instance()->treeAsset();
    for (const std::string& path : Resources::PathsBelow<SoundClip>("Sounds"))
        EXPECT_TRUE(tree->GetContainerTreeElementByName(fs::path(path).stem().string())) << path;
    EXPECT_THAT(errors.lines, IsEmpty());
}

// All texts in quotes of the code.
std::set<std::string> TextsIn(const std::string& code) {
    static const std::regex quoted("\"((?:[^\"\\\\\n]|\\\\.)*)\"");
    std::set<std::string> texts;
    for (std::sregex_iterator at(code.begin(), code.end(), quoted), end; at != end; ++at)
        texts.insert((*at)[1]);
    return texts;
}

// Tells all texts of a file, each with the member that holds it.
template <class Tell>
void ForEachText(const Value& value, const std::string& member, const Tell& tell) {
    if (value.isText()) tell(member, value.asText());
    for (const Value& each : value.asList()) ForEachText(each, member, tell);
    for (const auto& [name, each] : value.asRecord()) ForEachText(each, name, tell);
}

TEST_F(SoundBankTest, KnowsEveryNameThatSomethingSoundsBy) {
    const std::set<std::string> names = EventNames();
    std::set<std::string> beginnings;
    for (const std::string& name : names)
        if (const size_t mark = name.find('_'); mark != name.npos)
            beginnings.insert(name.substr(0, mark + 1));

    // Only templates name the sounds of pets; in the code, slots for what they wear begin like that.
    beginnings.erase("Pet_");

    // Some names are put together at run time, so that only their beginning stands in the code.
    const auto isKnown = [&](const std::string& text) {
        const auto next = names.lower_bound(text);
        return next != names.end() && next->starts_with(text);
    };
    const auto looksLikeOne = [&](const std::string& text) {
        return beginnings.contains(text.substr(0, text.find('_') + 1)) &&
               text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_") ==
                   text.npos;
    };
    const fs::path project = std::getenv("KITE_SOURCE_DIR");
    for (const auto& file : fs::recursive_directory_iterator(project / "game")) {
        if (file.is_directory()) continue;
        for (const std::string& text : TextsIn(ReadFile(file.path()).value()))
            if (looksLikeOne(text)) EXPECT_TRUE(isKnown(text)) << file.path() << ": " << text;
    }

    const std::regex soundField(
        "\\w*SoundEventName\\w*|soundKey|RoleAudio|PaintSoundKey|AudioKeys|custom\\w*Sound");
    for (const auto& file : fs::recursive_directory_iterator(project / "content")) {
        if (file.path().extension() != ".json") continue;
        ForEachText(ReadJson(ReadFile(file.path()).value()), "",
                    [&](const std::string& member, const std::string& text) {
                        if (!text.empty() && std::regex_match(member, soundField))
                            EXPECT_TRUE(names.contains(text)) << file.path() << ": " << text;
                    });
    }
}

TEST_F(SoundBankTest, LeavesOutWhatIsWrong) {
    const std::pair<const char*, const char*> faults[] = {
        {"Common_Eat\nCommon_Eat", "line 2: Common_Eat stands there twice"},
        {"Common_Silence", "line 1: there is no sound Common_Silence"},
        {"\tCommon_Eat", "line 1: there is a tab"},
        {"Common_Eat   sings", "line 1: it doesn't know \"sings\""},
        {"Common_Eat   limit many", "line 1: \"many\" is no number"},
        {"on Night     play Moon", "line 1: there is no Moon"},
        {"on Night     dance Common_Eat", "line 1: there is no action \"dance\""},
    };
    for (const auto& [text, fault] : faults) {
        errors.lines.clear();
        // The rest goes on.
        const Ref<SoundBank> bank = new SoundBank(std::string(text) + "\nCommon_Take");
        EXPECT_THAT(errors.lines, testing::ElementsAre(HasSubstr(fault)));
        EXPECT_TRUE(bank->Find("Sounds/PVSound/Events/Common_Take.asset")) << text;
    }
}

TEST_F(SoundBankTest, RefusesTwoSoundsOfOneName) {
    const TemporaryFolder package;
    package.Put("Sounds/Things/Boing.ogg", "");
    package.Put("Sounds/Touches/Boing.ogg", "");
    Resources::Open(package.path);
    const Ref<SoundBank> bank = new SoundBank("Boing");
    EXPECT_THAT(errors.lines, testing::Contains(HasSubstr("line 1: ")));
    EXPECT_THAT(errors.lines, testing::Contains(HasSubstr("have the same name")));
}

TEST_F(SoundBankTest, SetsUpVoicesInEveryLanguage) {
    SettingReader::ScriptableObject()->Language = PVLanguage::Chinese;
    const Ref<SoundBank> bank = new SoundBank("Common_Eat    voice, startTime 0.25");
    SettingReader::ScriptableObject()->Language = PVLanguage::English;
    EXPECT_THAT(errors.lines, IsEmpty());
    const Ref<Asset> found = bank->Find("Sounds/PVSound/Containers/Common_Eat.asset");
    auto* const voice = dynamic_cast<SoundVoiceContainer*>(found.get());
    ASSERT_TRUE(voice);
    EXPECT_EQ(voice->mReferenceMultiAudioClipBox.ForWriting(PVLanguage::English)
                  .GetAudioClipItemInfo()
                  ->audioClipInfo.startTime,
              0.25);
}

}  // namespace
}  // namespace game::PVLibraryTarnSound
