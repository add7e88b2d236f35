// A day in the magic room: colours, potions, a ride on the broom, and a box with a key.
#include <map>
#include <string>

#include <gtest/gtest.h>

#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/skin.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/magic_room/beauty_box_action_after_click_slot.h"
#include "game/props/magic_room/custum_action_skin_color_tube.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/next_day.h"

namespace game::Sandbox {
namespace {

class MagicRoomDay : public NextDay {
 protected:
    // All of it is in view.
    MagicRoomDay() { size = "1920x432"; }

    static SandboxObject& Thing(std::string_view name) { return Scenes::Find(name)->Need<SandboxObject>(); }
    static const Characters::DeployersGenerator& Person(std::string_view name) {
        return *Characters::DeployersGenerator::Of(Thing(name));
    }
    static Color SkinOf(std::string_view person) { return Person(person).animatorDeployer()->skinColor(); }
};

}  // namespace

TEST_F(MagicRoomDay, IsAsItWasWhenTheGameIsKilledWhileThePotMixes) {
    const Ended killed = Play(R"(
wait for StartBtn 20
tap StartBtn
wait 9
tap Home
wait for Magic 20
wait 12
tap Magic
wait 9

# A green woman, and a new colour out of strawberry and sky.
press 0 SkinColorTube_P007_004
move 0 Npc009/AllItems/ItemsOnFace/Offset/Items/ParticleHair 0.5
wait 0.5
release 0
wait 1
press 0 SkinColorTube_P007_001
move 0 Pot/Mouth 0.3
release 0
wait 3
press 0 SkinColorTube_P007_007
move 0 Pot/Mouth 0.3
release 0
wait 5

# A child grows up, and a mermaid gets legs.
tap NpcListButton
wait 3
press 0 NpcContainer/Npc013
move 0 1130 200 0.4
move 0 1480 200 0.5
release 0
wait 1.5
press 0 NpcContainer/Npc001
move 0 160 200 0.4
move 0 1280 200 0.5
release 0
wait 1
tap Close/Touch
wait 2
press 0 MagicPotions_P007_003
move 0 Npc001/AllItems/ItemsOnFace/Offset/Items/ParticleHair 0.5
wait 1
release 0
press 0 MagicPotions_P007_006
move 0 Npc013/AllItems/ItemsOnFace/Offset/Items/AdultMouth 0.5
wait 1
release 0
wait 2

# Both ride the broom, until it is put away.
drag Broom 640 30 0.5
wait 1
drag Npc001 Broom/Main/Body/Flying/Seats/Front 0.5
drag Npc013 Broom/Main/Body/Flying/Seats/Back 0.5
wait 1
drag Broom BroomStand/Container 0.5
wait 1
drag BeautyBoxKey P007Box 0.5
wait 1

# The next colour is not mixed yet.
press 0 SkinColorTube_P007_002
move 0 Pot/Mouth 0.3
release 0
wait 0.9
die
)");
    EXPECT_EQ(killed.code, 137) << killed.lastLine;

    Start();
    Visit(PageNumber::P007);
    std::map<std::string, int> tubes;
    SandboxObject* mixed = nullptr;
    for (SandboxObject* each : SandboxObjectManager::objects()) {
        if (each->variety != "SkinColorTube") continue;
        const bool isNew = each->objectSerializeInfo().CreatedType == CreatedType::New;
        if (isNew) mixed = each;
        tubes[isNew ? "mixed" : each->object().name()]++;
    }
    EXPECT_EQ(tubes.size(), 22) << "also those that fell into the pot";
    for (const auto& [name, count] : tubes) EXPECT_EQ(count, 1) << name;
    ASSERT_TRUE(mixed);
    EXPECT_TRUE(mixed->LiesIn(Thing("Table")));

    EXPECT_TRUE(Characters::AreAlike(SkinOf("Npc009"), {203 / 255.f, 1, 69 / 255.f}));
    EXPECT_TRUE(Thing("Npc001").person()->isAdult());
    EXPECT_FALSE(Person("Npc013").clothDeployer()->isMermaid);
    EXPECT_TRUE(Thing("Broom").LiesIn(Thing("BroomStand")));
    for (const char* rider : {"Npc001", "Npc013"}) EXPECT_FALSE(Thing(rider).LiesIn(Thing("Broom"))) << rider;
    EXPECT_TRUE(Scenes::Find("P007Box")->Need<BeautyBoxActionAfterClickSlot>().isOpen());

    // The new colour is as good as the others.
    SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(*Thing("Npc013").FindSlot("ParticleHair"),
                                                                  *mixed)
        ->Enter();
    EXPECT_TRUE(Characters::AreAlike(SkinOf("Npc013"), {147 / 255.f, 146 / 255.f, 210 / 255.f}));
}

}  // namespace game::Sandbox
