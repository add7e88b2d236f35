/*
 * Saves the look of one person into a record, gives a copy of that record to a second person and
 * compares the two. Deserialize is called before the newcomer's first frame, and the look is put
 * on while the frames run, so there is a stretch in which the record is waiting and must survive
 * both saving and being switched off. Values that make no sense are written into the record to see
 * what takes their place.
 */
#include "game/characters/people/npc_manager.h"

#include "engine/skeleton/skeleton_body.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;
using game::Sandbox::Extensions;

class Person : public PeopleFixture {
 protected:
    static NpcManager& ManagerOf(DeployersGenerator& person) { return *person.object().Get<NpcManager>(); }
    // Returns the record itself, not a copy, so the tests can write into it.
    static game::Sandbox::SandboxObjectDataT& RecordOf(DeployersGenerator& person) {
        return person.sandboxObject()->objectSerializeInfo();
    }
    // Somebody of the same kind who has the other's record.
    static DeployersGenerator& ComesBack(DeployersGenerator& person, const std::string& name) {
        DeployersGenerator& again = MakePerson(name);
        RecordOf(again) = RecordOf(person);
        ManagerOf(again).Deserialize();
        return again;
    }
};

TEST_F(Person, LooksTheSameTomorrow) {
    DeployersGenerator& child = Meet("Npc001");
    child.clothDeployer()->ChangeHair(6, false);
    child.clothDeployer()->ChangeMultiHairColor(3, false);
    child.animatorDeployer()->ChangeLipsColor(4, false);
    child.animatorDeployer()->ChangeSkinColor({0.12345f, 0.5f, 0.5f, 1}, 1.5f, false);
    child.animatorDeployer()->DoFacialExpression("Angry");
    ManagerOf(child).sc.ChangeAdult(true, false);
    // The first argument says whether she is to have legs: false gives the tail.
    ManagerOf(child).sc.ChangeMermaid(false, false);
    ManagerOf(child).Serialize();
    // The colour is kept as text with three decimals, so 0.12345 comes back as 0.123 below.
    EXPECT_EQ(Extensions::GetExtraData<std::string>(RecordOf(child), "Main_AnimatorSerialization_SkinColorr"),
              "RGBA(0.123, 0.500, 0.500, 1.000)");

    DeployersGenerator& again = ComesBack(child, "Npc001");
    // Who is not yet restored does not overwrite the record.
    Run(2);
    // Two frames in, she still wears the look of her template. Saving that now would lose the
    // hair, colours and tail before they were put on.
    ManagerOf(again).Serialize();
    Run(5);
    EXPECT_EQ(again.clothDeployer()->hairIndex(), 6);
    EXPECT_EQ(again.clothDeployer()->hairMatIndex(), 3);
    // The angry face is told by its eyebrow: "h" here, "a" where the stored expression is unknown.
    EXPECT_EQ(Shown(again, "eyebrow"), "cloth001_h_eyebrow");
    EXPECT_EQ(again.animatorDeployer()->LipstickIndex(), 4);
    EXPECT_FLOAT_EQ(again.animatorDeployer()->skinColor().r, 0.123f);
    EXPECT_FLOAT_EQ(again.animatorDeployer()->saturationParm(), 1.5f);
    EXPECT_TRUE(again.isAdult);
    EXPECT_TRUE(again.clothDeployer()->isMermaid);
    EXPECT_TRUE(again.object().Get<SkeletonBody>()->skeleton().FindSlot("st_weiy"));
    EXPECT_EQ(Shown(again, "shoeL"), "alpha0") << "they lie on the floor";
}

TEST_F(Person, PassesOverWhatCantBeSo) {
    DeployersGenerator& child = Meet("Npc001");
    ManagerOf(child).Serialize();
    // The keys must match those in the record letter for letter, doubled endings included, or the
    // stored values would stay as they were.
    for (const auto& [key, value] : std::initializer_list<std::pair<const char*, game::Sandbox::ExtraValue>>{
             {"Main_ClothSerialization_Hairr", 900},
             {"Main_ClothSerialization_HairMatt", 900},
             {"Main_AnimatorSerialization_Lipstickk", 11},
             {"Main_AnimatorSerialization_SkinColorr", std::string("RGBA(red)")},
             {"Main_AnimatorSerialization_FxKeyy", std::string("Bored")}})
        Extensions::UpdateExtraData(RecordOf(child), key, value);
    const DeployersGenerator& again = ComesBack(child, "Npc001");
    Run(7);
    EXPECT_EQ(Shown(again, "faD"), "cloth001_faD");
    // A bad value costs just its own part of the look: colour 900 ends as 8, lipstick 11 as none
    // (-1), and unreadable skin text as the usual skin with green at 217 / 255.
    EXPECT_EQ(again.clothDeployer()->hairMatIndex(), 8);
    EXPECT_EQ(again.animatorDeployer()->LipstickIndex(), -1);
    EXPECT_FLOAT_EQ(again.animatorDeployer()->skinColor().g, 217 / 255.0f);
    EXPECT_EQ(Shown(again, "eyebrow"), "cloth001_a_eyebrow");
}

TEST_F(Person, IsRestoredAlsoAfterAWhileOutOfView) {
    DeployersGenerator& child = Meet("Npc001");
    child.clothDeployer()->ChangeHair(6, false);
    ManagerOf(child).Serialize();
    const DeployersGenerator& again = ComesBack(child, "Npc001");
    Run(2);
    // She goes out of view with the record read but not yet put on. Getting ready starts over
    // afterwards, and the hair must still be remembered then.
    again.sandboxObject()->object().active(false);
    Run(2);
    again.sandboxObject()->object().active(true);
    Run(8);
    EXPECT_EQ(again.clothDeployer()->hairIndex(), 6);
}
