// The tables that come with the game: what code and other tables look for in them is there.
#include <cstdlib>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/drawing/sprite.h"
#include "game/data/config_table.h"
#include "tests/engine/error_lines.h"

using namespace game;

namespace {

std::vector<std::string> Split(const std::string& text) {
    std::vector<std::string> parts;
    for (size_t at = 0; at <= text.size();) {
        const size_t end = std::min(text.find('|', at), text.size());
        parts.push_back(text.substr(at, end - at));
        at = end + 1;
    }
    return parts;
}

TEST(TableContent, FitsTogether) {
    ErrorLines errors;
    ASSERT_TRUE(Resources::Open(std::getenv("KITE_PACKAGE_DIR")));
#define HAS_ROWS(Row) EXPECT_FALSE(Row##Byte::Instance()->Lis().empty()) << #Row;
    EACH_TABLE(HAS_ROWS)
#undef HAS_ROWS

    const auto strings = StringsByte::Instance();
    StringsByte::Reload("Config/StringsByte_Chinese", "chinese");
    auto &english = strings->Dic().at("english"), &chinese = strings->Dic().at("chinese");
    EXPECT_EQ(english.Count(), chinese.Count());
    for (const auto& [key, row] : english) EXPECT_TRUE(chinese.ContainsKey(key)) << key;

    for (const char* key : {"Tips:ResetTxt", "Tips:ResetTxt2"}) EXPECT_TRUE(strings->Tem(key)) << key;
    for (const char* key : {"OPPO", "AMAZON"}) EXPECT_TRUE(CommonByte::Instance()->Tem(key)) << key;
    for (const char* key : {"BodyColor_0", "BodyColor_1", "BodyColor_6", "BodyColor_7"})
        EXPECT_TRUE(BodyConfigByte::Instance()->Tem(key)) << key;
    for (const auto& outfit : DressOutfitByte::Instance()->Lis())
        EXPECT_TRUE(BodyConfigByte::Instance()->Tem(outfit->BodyColor)) << outfit->key;

    ASSERT_TRUE(LoadingByte::Instance()->Tem("P000_001"));
    for (const auto& loading : LoadingByte::Instance()->Lis()) {
        for (const std::string& icon :
             Split(loading->ElementIcon + "|" + loading->Default + "|" + loading->LoadingIcon))
            EXPECT_TRUE(Resources::Load<Sprite>("Contents/Loading/Textures/Icons/" + icon + ".dyn")) << icon;
    }

    int defaults = 0;
    for (const auto& type : PenTypeTemplateByte::Instance()->Lis()) defaults += type->isDefault;
    EXPECT_EQ(defaults, 1);
    for (const auto& pen : PenTemplateByte::Instance()->Lis())
        EXPECT_TRUE(PenTypeTemplateByte::Instance()->Tem(pen->penTypeId)) << pen->key;
    EXPECT_THAT(errors.lines, testing::IsEmpty());
}

}  // namespace
