#include "game/foundation/switch_object_by_language.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "game/foundation/setting_asset.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::PVLanguage;

TEST(SwitchObjectByLanguageTest, OnlyThePlayersLanguageIsShown) {
    world::Reset();
    TemporaryFolder package;
    package.Put("SettingAsset.settings", "{}");
    Resources::Open(package.path);
    const Ref<game::SettingAsset> settings = game::SettingReader::ScriptableObject();
    for (const auto language : {PVLanguage::English, PVLanguage::Chinese}) {
        settings->Language = language;
        SceneObject* sign = SceneObject::Create("Sign");
        for (const char* name : {"Button@cn", "Button@en", "Button"}) SceneObject::Create(name, sign);
        const auto* switcher = sign->Add<game::SwitchObjectByLanguage>();
        std::string shown;
        for (const SceneObject* child : sign->children())
            if (child->active()) shown += child->name();
        EXPECT_EQ(shown, language == PVLanguage::English ? "Button@en" : "Button@cn");
        EXPECT_EQ(switcher->GetTargetLanguageObject("Button")->name(), shown);
        EXPECT_EQ(switcher->GetTargetLanguageObject("Text"), nullptr);
    }
    settings->Language = PVLanguage::English;
    world::Reset();
}
