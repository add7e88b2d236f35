/*
 * Makes people from their templates and follows them through the frames they need to get ready.
 * The work is spread over six frames, so the tests set numbers before the first frame and look at
 * the result after the sixth.
 */
#include "game/characters/people/deployers_generator.h"

#include "engine/base/log.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;

class Generator : public PeopleFixture {};

TEST_F(Generator, MakesAPersonReadyInSixFrames) {
    const DeployersGenerator& mum = MakePerson("Npc002");
    SceneObject& layers = *mum.object().FindChild("SpineLayers");
    Run(1);
    // While she is being put together the layers are flattened to nothing, so no half-dressed
    // person is seen.
    EXPECT_EQ(layers.localScale().y, 0);
    Run(5);
    EXPECT_TRUE(mum.object().Get<NpcManager>()->isReady());
    EXPECT_TRUE(mum.isAdult);
    EXPECT_FLOAT_EQ(layers.localScale().y, 0.7f);
    EXPECT_TRUE(layers.FindAbove("Npc002")->FindChild("AllItems")->active());
}

TEST_F(Generator, StartsAgainWithWhoWasSwitchedOffMeanwhile) {
    const DeployersGenerator& child = MakePerson("Npc001");
    SceneObject& root = *child.object().parent();
    Run(2);
    // Two of the six frames are done here. The ten that pass while switched off don't count, and
    // after switching on it takes a full six again.
    root.active(false);
    Run(10);
    EXPECT_FALSE(child.object().Get<NpcManager>()->isReady());
    root.active(true);
    Run(6);
    EXPECT_TRUE(child.object().Get<NpcManager>()->isReady());
    // Starting twice must not leave a second set of deployers behind.
    EXPECT_EQ(child.deployers().size(), 2u);
}

TEST_F(Generator, TakesTheOutfitFromTheNumberOrElseTheName) {
    DeployersGenerator& named = MakePerson("Npc012");
    DeployersGenerator& numbered = MakePerson("Npc012");
    numbered.npcIndex = 5;
    Run(6);
    EXPECT_EQ(named.outfitKey(), "Npc012");
    EXPECT_EQ(named.SuitIndex, -1);
    EXPECT_EQ(Shown(numbered, "face"), "cloth002_face");
    EXPECT_EQ(numbered.SuitIndex, 5);
}

TEST_F(Generator, GivesWhoHasNoOutfitABodyAllTheSame) {
    DeployersGenerator& stranger = MakePerson("Npc001");
    // The number wins over the name and becomes the key "Npc1000", for which there is no outfit.
    stranger.npcIndex = 1000;
    Run(6);
    EXPECT_TRUE(WasLogged("There is no outfit \"Npc1000\""));
    EXPECT_TRUE(stranger.object().Get<NpcManager>()->isReady());
}
