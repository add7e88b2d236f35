#include "game/sandbox/records/extensions.h"

#include <gtest/gtest.h>

using namespace game::Sandbox;

TEST(RecordExtensions, IdsAreMadeOfPathBirthPlaceAndNumber) {
    SandboxObjectDataT cup{.Path = "Props/Cup", .BirthPlace = "P003", .Number = -2};
    EXPECT_EQ(Extensions::UpdateObjectId(cup), "Props/Cup_P003_-2");
    EXPECT_EQ(cup.ObjectId, "Props/Cup_P003_-2");
    for (const auto& [id, place] : {std::pair{"Lists/List_P003_P001_P003_-1", "P003"},
                                    {"Npc003.prefab_Human_0", "Human"},
                                    {"_P003_0", "P003"},
                                    {"Cup_3", "Cup"},
                                    {"Cup", ""}})
        EXPECT_EQ(Extensions::BirthPlaceOf(id), place) << id;
}

TEST(RecordExtensions, ComponentsKeepValuesOfAllTypes) {
    SandboxObjectDataT record;
    const std::pair<ExtraValue, const char*> values[] = {{7, "Int32"},
                                                         {std::string("red"), "String"},
                                                         {0.5f, "Single"},
                                                         {Vec3(1, 2, 3), "Vector3"},
                                                         {Vec2(1, 2), "Vector2"},
                                                         {true, "Boolean"}};
    for (const auto& [value, type] : values) {
        // The later one takes the place of the one before, whatever its type.
        Extensions::UpdateExtraData(record, "key", value);
        ASSERT_EQ(record.ExtraDatas.size(), 1U);
        EXPECT_EQ(record.ExtraDatas[0].Vtype, type);
        EXPECT_EQ(Extensions::GetExtraData(record, "key"), value) << type;
    }
    EXPECT_EQ(Extensions::GetExtraData<int>(record, "key"), std::nullopt);
    EXPECT_EQ(Extensions::GetExtraData<bool>(record, "other"), std::nullopt);
    record.ExtraDatas = {{.Key = "color", .Vtype = "Color"},
                         {.Key = "list", .Vtype = "List`1", .List = {"a"}}};
    EXPECT_EQ(Extensions::GetExtraData(record, "color"), ExtraValue());
    EXPECT_EQ(Extensions::GetExtraData<std::vector<std::string>>(record, "list"),
              std::vector<std::string>{"a"});
}

TEST(RecordExtensions, ACopyCanKeepWhatItWasMadeFrom) {
    SandboxObjectDataT live{.Path = "New", .Variety = "Cup", .Serializable = true};
    const SandboxObjectDataT saved{.Path = "Old", .BirthPlace = "P003", .Number = 4, .SlotObjects = {"x"}};
    Extensions::CopyFrom(live, saved, false);
    EXPECT_EQ(Extensions::UpdateObjectId(live), "New_P003_4");
    EXPECT_TRUE(live.Serializable);
    Extensions::CopyFrom(live, saved, true);
    EXPECT_EQ(live, saved);
}
