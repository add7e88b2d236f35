#include "game/characters/face/animator_deployer.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/animator_manager.h"
#include "game/data/config_table.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/characters/people_fixture.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Characters;

class Face : public PeopleFixture {
 protected:
    static void Wait(double seconds) { Run(static_cast<int>(seconds * 60)); }
    static AnimatorDeployer& Of(DeployersGenerator& person) { return *person.animatorDeployer(); }
    static std::string Mouth(const DeployersGenerator& person) { return Shown(person, "mouthX").substr(9); }
    static int Number(const DeployersGenerator& person, uint32_t parameter) {
        return person.object().Get<Animator>()->GetInt(parameter);
    }
};

TEST_F(Face, ComesBackAfterSleepFoodAndSurprises) {
    DeployersGenerator& mum = Meet("Npc002");
    AnimatorDeployer& face = Of(mum);
    face.DoFacialExpression("Angry");
    EXPECT_EQ(Mouth(mum), "h_mouthX");

    face.Eat();
    Wait(1.5);
    face.Eat();
    Wait(2);
    EXPECT_EQ(Mouth(mum), "d_mouthX");
    Wait(1.2);
    EXPECT_EQ(Mouth(mum), "h_mouthX");

    face.AfterEatBadFood();
    EXPECT_EQ(Mouth(mum), "f_mouthX");
    mum.sandboxObject()->Restart(face.surpriseCor, face.DoSurpriseBoxThing());
    Wait(4.8);
    EXPECT_EQ(Mouth(mum), "c_mouthX");
    Wait(0.4);
    EXPECT_EQ(Mouth(mum), "h_mouthX");
    EXPECT_EQ(face.SerializedFxKey(), "Angry");

    face.StartSleeping();
    face.OpenQuilt();
    EXPECT_FALSE(face.isSleeping());
    EXPECT_EQ(Mouth(mum), "c_mouthX");
    Wait(3.2);
    EXPECT_TRUE(face.isSleeping());
    EXPECT_EQ(Number(mum, AnimatorHashIDs::mouthInt), AnimStateEnum::Sleep);
    face.FxRevert();
    EXPECT_FALSE(face.isSleeping());
    EXPECT_EQ(Mouth(mum), "h_mouthX");
    EXPECT_EQ(Number(mum, AnimatorHashIDs::mouthInt), 5);

    face.StartSleeping();
    face.DoFacialExpression("Crying");
    face.FxRevert();
    EXPECT_EQ(Mouth(mum), "e_mouthX") << "the child gave it to a sleeper";
}

TEST_F(Face, BlinksWithTheEyesAlone) {
    DeployersGenerator& mum = Meet("Npc002");
    AnimatorDeployer& face = Of(mum);
    face.DoFacialExpression("Crying");
    const std::string brow = Shown(mum, "eyebrow"), tears = Shown(mum, "tearsL"),
                      eye = Shown(mum, "eyeballL");
    face.DoBlink();
    Run(1);
    EXPECT_EQ(Shown(mum, "eyeballL"), "alpha0");
    EXPECT_EQ(Shown(mum, "eyebrow"), brow);
    EXPECT_EQ(Shown(mum, "tearsL"), tears);
    Wait(0.1);
    EXPECT_EQ(Shown(mum, "eyeballL"), eye);

    face.EnterDrink();
    Run(3);
    EXPECT_EQ(Mouth(mum), "d_mouthX");
    face.DoBlink();
    Run(1);
    EXPECT_EQ(Shown(mum, "eyeballL"), eye);
    face.EndDrink();
    EXPECT_EQ(Mouth(mum), "e_mouthX");
}

TEST_F(Face, ComesBackAlsoWhenSomebodyWasSwitchedOffMeanwhile) {
    DeployersGenerator& mum = Meet("Npc002");
    SceneObject& root = mum.sandboxObject()->object();
    const std::string eye = Shown(mum, "eyeballL");
    const auto goAway = [&] {
        Run(1);
        root.active(false);
        Run(2);
        root.active(true);
        Run(2);
    };
    Of(mum).DoBlink();
    goAway();
    EXPECT_EQ(Shown(mum, "eyeballL"), eye);
    Of(mum).Eat();
    goAway();
    Wait(3.2);
    EXPECT_FALSE(Of(mum).isEating());
    EXPECT_EQ(Mouth(mum), "a_mouthX");
    Of(mum).AfterEatBadFood();
    goAway();
    Wait(3.2);
    EXPECT_EQ(Mouth(mum), "a_mouthX");
}

TEST_F(Face, StaysWhenTheNewOneIsUnknown) {
    DeployersGenerator& mum = Meet("Npc002");
    AnimatorDeployer& face = Of(mum);
    face.DoFacialExpression("Angry");
    face.DoFacialExpression("Bored", {.playPartical = true, .canSerialize = true});
    EXPECT_TRUE(WasLogged("NpcEmoji has no row \"Bored\""));
    EXPECT_EQ(Mouth(mum), "h_mouthX");
    // Nor does anybody wake up with it.
    face.StartSleeping();
    face.FxRevert();
    EXPECT_EQ(Mouth(mum), "h_mouthX");
}

struct Showing : game::Sandbox::PlayRoom {
    Showing() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        for (const char* name : {"Npc001", "Npc002", "Npc008"}) {
            people.push_back(game::Sandbox::SandboxObjectManager::CreateObject(
                "Contents/Common/Prefabs/Npc/" + std::string(name) + ".prefab", &world->object()));
            people.back()->localPosition({people.size() * 3.f - 6, 2});
        }
        // Only who can be seen shows anything.
        SceneObject::Create("Clipper")->Add<game::Sandbox::RendererClipperManager>()->valid = true;
        Frames(20);
    }
    static void GetBored(const game::Sandbox::SandboxObject& person) {
        DeployersGenerator::Of(person)->animatorDeployer()->standbyTime = 9.9f;
    }

    std::vector<game::Sandbox::SandboxObject*> people;
};

TEST_F(Showing, IsForTwoPeopleAtATime) {
    const auto manager = AnimatorManager::Instance();
    for (const auto* each : people) GetBored(*each);
    Frames(30);
    EXPECT_EQ(manager->AniShowCount(), 2);

    // Who is switched off in the middle doesn't keep others waiting.
    people[0]->object().active(false);
    EXPECT_EQ(manager->AniShowCount(), 1);
    GetBored(*people[2]);
    Frames(30);
    EXPECT_EQ(manager->AniShowCount(), 2);
    Frames(480);
    EXPECT_EQ(manager->AniShowCount(), 0);
}
