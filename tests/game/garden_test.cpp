// A day in the garden: a drink for a friend, a photo, and a letter.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/props/garden/photo_frame.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/next_day.h"

namespace game::Sandbox {
namespace {

class GardenDay : public NextDay {
 protected:
    // All of it is in view.
    GardenDay() { size = "1920x432"; }
};

}  // namespace

TEST_F(GardenDay, IsAsItWasWhenTheGameIsKilled) {
    const Ended killed = Play(R"(
wait for StartBtn 20
tap StartBtn
wait 9
tap Home
wait for Garden 20
wait 12
tap Garden
wait 9
drag Food_P004_Strawberry DrinkMachine/Container 0.5
wait 1
drag Food_P004_Milk DrinkMachine/Container 0.5
wait 6
expect object DrinkMachine/Container/Food_P004_Drink002
drag Food_P004_Drink002 Npc005 0.5
wait 2
expect no object Food_P004_Drink002
tap Polaroid/Main
wait for Obj_P004_Photo 60
wait 1
drag Obj_P004_Photo PhotoFrame/Container 0.5
wait 1
drag Letter001 PostBox/Main 0.5
drag Obj_P004_SeagullBall003 FloatingRack 0.5
wait 3

# A flower is not yet in the box, and there is no card yet with the next photo.
drag Flower003 PostBox/Main 0.5
tap Polaroid/Main
die
)");
    EXPECT_EQ(killed.code, 137) << killed.lastLine;

    Start();
    Visit(PageNumber::P004);
    // Everything is there once.
    const auto holderOf = [](std::string_view name) -> std::string {
        std::vector<SandboxObject*> things = SandboxObjectManager::objects();
        std::erase_if(things, [&](const SandboxObject* each) { return each->object().name() != name; });
        if (things.size() != 1) return fmt::format("{} of them", things.size());
        const SandboxSlot* slot = things.front()->belongSlot.get();
        return slot ? slot->sandboxObject()->object().name() : "nobody";
    };
    EXPECT_FALSE(Scenes::Find("Food_P004_Drink002")) << "it was drunk";
    EXPECT_EQ(holderOf("Letter001"), "PostBox");
    EXPECT_EQ(holderOf("Flower003"), "nobody");
    EXPECT_EQ(holderOf("Obj_P004_SeagullBall003"), "FloatingRack") << "it fell into the water";
    EXPECT_EQ(holderOf("Obj_P004_Photo"), "PhotoFrame");
    const auto& frame = Scenes::Find("PhotoFrame")->Need<CustomActionPhotoFrame>();
    EXPECT_TRUE(frame.photoSp->sprite->path.empty()) << "it shows no photo";
}

}  // namespace game::Sandbox
