#include "game/sandbox/sandbox_object.h"

#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/frame/function.h"

using namespace game::Sandbox;
using game::Function;

TEST(SandboxObjectTest, IsKnownToLieInWhatItsHolderLiesIn) {
    world::Reset();
    Scenes::CreateEmpty("Page");
    // A cup in a bag in a car.
    const auto make = [](const char* variety) {
        SandboxObject* thing = SceneObject::Create(variety)->Add<SandboxObject>();
        thing->variety = variety;
        return thing;
    };
    const auto put = [](SandboxObject* thing, SandboxObject* into) {
        SandboxSlot* slot = into->object().Add<SandboxSlot>();
        slot->sandboxObject = into;
        thing->belongSlot = slot;
    };
    SandboxObject *cup = make("Cup"), *bag = make("Bag"), *car = make("Car");
    put(cup, bag);
    put(bag, car);
    EXPECT_TRUE(Function::CheckIsBelongToTargetObj(*cup, "Car"));
    EXPECT_FALSE(Function::CheckIsBelongToTargetObj(*cup, "Cup"));
    EXPECT_FALSE(Function::CheckIsBelongToTargetObj(*car, "Car"));
    world::Reset();
}
