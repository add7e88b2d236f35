#include "game/sandbox/objects/sandbox_object.h"

#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/frame/pages/function.h"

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
