#include "game/sandbox/records/root_data.h"

#include <gtest/gtest.h>

#include "tests/engine/damager.h"

using namespace game::Sandbox;

namespace {

SandboxObjectDataT Basket() {
    SandboxObjectDataT basket{.ObjectId = "Toys/Basket_P003_2", .Path = "Toys/Basket", .Variety = "Basket"};
    basket.BirthPlace = "P003";
    basket.Number = 2;
    basket.Serializable = true;
    basket.CreatedType = CreatedType::New;
    basket.CurrentPlace = "P004";
    basket.SlotObjects = {"Apple_P003_0", "Apple_P003_1"};
    basket.ExtraDatas = {{.Key = "a", .Vtype = "Vector3", .Pos = {1, 2, 3}},
                         {.Key = "b", .Vtype = "List`1", .Toggle = true, .List = {"x", "", "y"}},
                         {.Key = "c", .Vtype = "String", .Str = "Käse", .Index = -7, .Single = 0.1f}};
    basket.BelongSlotInfo = {"Npc001_Human_0", "HandL", "Sandbox.SandboxBehaviourHold", 1798011738953};
    basket.LocalPosition = Vec2(1.5f, -2);
    basket.Deserializable = false;
    basket.ListPriority = 0.10000000149011612;
    return basket;
}

RootDataT World() {
    const auto record = [](const SandboxObjectDataT& from) {
        return std::make_shared<SandboxObjectDataT>(from);
    };
    SandboxObjectDataT unplaced{.ObjectId = "Cup__0", .LocalPosition = {}};
    return {.SandboxObjectDataList = {{"One", {record(Basket()), record(unplaced)}}, {"Two", {}}},
            .ForeignObjectList = {"Toys/Basket_P003_2"}};
}

}  // namespace

TEST(RootData, ComesBackAsItWas) {
    const RootDataT read = RootDataT::DeserializeFromBinary(World().SerializeToBinary());
    ASSERT_EQ(read.SandboxObjectDataList.size(), 2U);
    EXPECT_EQ(read.SandboxObjectDataList[1].Key, "Two");
    const std::vector<SandboxObjectDataPtr>& things = read.SandboxObjectDataList[0].SandboxObjects;
    ASSERT_EQ(things.size(), 2U);
    EXPECT_EQ(*things[0], Basket());
    EXPECT_EQ(things[1]->LocalPosition, std::nullopt);
    EXPECT_TRUE(things[1]->Deserializable);
    EXPECT_EQ(read.ForeignObjectList, World().ForeignObjectList);
    EXPECT_THROW((RootDataT{.SandboxObjectDataList = {{"", {std::make_shared<SandboxObjectDataT>()}}}}
                      .SerializeToBinary()),
                 std::runtime_error);
}

// Run it with the sanitizers, too.
TEST(RootData, IsReadWithoutHarmWhateverIsWrongWithIt) {
    const std::string whole = World().SerializeToBinary();
    Damager damager;
    int readable = 0;
    for (int i = 0; i < 100'000; i++) {
        try {
            const RootDataT read = RootDataT::DeserializeFromBinary(damager.Damage(whole));
            // Whatever it holds can be written again.
            for (const SandboxObjectDataListT& list : read.SandboxObjectDataList)
                for (const SandboxObjectDataPtr& thing : list.SandboxObjects)
                    if (thing->ObjectId.empty()) thing->ObjectId = "?";
            read.SerializeToBinary();
            readable++;
        } catch (const std::runtime_error&) {
        }
    }
    EXPECT_GT(readable, 1000);
    EXPECT_LT(readable, 99'000);
}
