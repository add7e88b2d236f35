/*
 * Checks whom Tell reaches: enabled components on the object itself, and none once it is
 * destroyed.
 */
#include "engine/scene/message.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

using namespace engine;

namespace {

std::string heard;

class Ear : public Component, public HandlesMessage {
 public:
    void OnMessage(std::string_view name, const std::any& record) override {
        heard += fmt::format("{} {}, ", name, std::any_cast<int>(record));
    }
};
COMPONENT(Ear, "Test.MessageEar");

}  // namespace

TEST(MessageTest, AllRunningComponentsOfAnObjectHearIt) {
    world::Reset();
    heard.clear();
    SceneObject* object = SceneObject::Create("Object");
    object->Add<Ear>();
    object->Add<Ear>();
    object->Add<Ear>()->enabled(false);
    SceneObject::Create("Child", object)->Add<Ear>();
    // The third Ear is disabled and the fourth sits on a child, so two of four hear it.
    Tell(object, "OnDown", 7);
    EXPECT_EQ(heard, "OnDown 7, OnDown 7, ");
    Destroy(object);
    // The object still waits for its end here, but is already deaf.
    Tell(object, "OnUp", 8);
    Tell(nullptr, "OnUp", 9);
    EXPECT_EQ(heard, "OnDown 7, OnDown 7, ");
    world::Reset();
}
