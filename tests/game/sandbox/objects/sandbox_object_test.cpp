#include "game/sandbox/objects/sandbox_object.h"

#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/records/extensions.h"

using namespace game::Sandbox;
using game::Function;

namespace {

struct SandboxObjectTest : testing::Test {
    SandboxObjectTest() {
        world::Reset();
        Scenes::CreateEmpty("Page");
    }
    ~SandboxObjectTest() override { world::Reset(); }

    static SandboxObject& Make(const char* name) { return *SceneObject::Create(name)->Add<SandboxObject>(); }
    static SandboxSlot& MakeSlot(SandboxObject& owner, const char* name) {
        return *SceneObject::Create(name, &owner.object())->Add<SandboxSlot>();
    }
};

class Drink final : public Component, public IObjectSerializable {
 public:
    void Serialize() override { Extensions::UpdateExtraData(record(), object().name(), sips); }
    void Deserialize() override { sips = *Extensions::GetExtraData<int>(record(), object().name()); }

    int sips = 0;

 private:
    SandboxObjectDataT& record() const { return object().GetAbove<SandboxObject>()->objectSerializeInfo(); }
};
COMPONENT(Drink, "Test.Drink");

}  // namespace

TEST_F(SandboxObjectTest, IsKnownToLieInWhatItsHolderLiesIn) {
    SandboxObject &cup = Make("Cup"), &bag = Make("Bag"), &car = Make("Car");
    MakeSlot(bag, "Pocket").AddObject(cup);
    MakeSlot(car, "Seat").AddObject(bag);
    EXPECT_TRUE(Function::CheckIsBelongToTargetObj(cup, "Car"));
    EXPECT_FALSE(Function::CheckIsBelongToTargetObj(cup, "Cup"));
    EXPECT_FALSE(Function::CheckIsBelongToTargetObj(car, "Car"));
    EXPECT_EQ(cup.rootBelongObj(), &car);
}

TEST_F(SandboxObjectTest, OrderComesFromDigitsAsTheyAreRead) {
    for (const auto& [height, order] :
         {std::pair{1.234f, -1234}, {0.251f, -251}, {-0.0035f, 3}, {0.f, 0}, {12.3456f, -12345}, {-5e-9f, 0}})
        EXPECT_EQ(OrderAtHeight(height), order) << height;
}

TEST_F(SandboxObjectTest, DepthAndOrderGoTogether) {
    SceneObject* object = SceneObject::Create("Lamp");
    object->active(false);
    object->localPosition(Vec3(1.23456f, 2.34567f, -0.0035f));
    auto& lamp = *object->Add<SandboxObject>();
    lamp.isSortByLocalY = false;
    object->active(true);
    EXPECT_EQ(lamp.order(), 3);
    EXPECT_EQ(object->localPosition().z, -0.003f);
    EXPECT_EQ(lamp.localPosition(), Vec2(1.23456f, 2.346f));
    lamp.order(-5);
    EXPECT_EQ(object->localPosition().z, 0.005f);
}

TEST_F(SandboxObjectTest, KeepsWhatItsPartsKeep) {
    SandboxObject& cup = Make("Cup");
    MakeSlot(cup, "Straw").object().Add<Drink>()->sips = 3;
    cup.object().Add<Drink>()->sips = 5;
    const auto sips = [&] {
        std::vector<int> all;
        for (const Drink* each : cup.object().GetAllBelow<Drink>()) all.push_back(each->sips);
        return all;
    };
    cup.isFlipMainSlot(true);
    cup.Serialize();
    cup.isFlipMainSlot(false);
    for (Drink* each : cup.object().GetAllBelow<Drink>()) each->sips = 0;
    cup.Deserialize();
    EXPECT_EQ(sips(), (std::vector{5, 3}));
    EXPECT_TRUE(cup.isFlipMainSlot());
}
