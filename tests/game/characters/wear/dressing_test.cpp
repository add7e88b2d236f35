// A finger holds clothes to somebody, and lets them go.
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "tests/game/props/magic_room/magic_room_fixture.h"

namespace game::Sandbox {

using Dressing = MagicRoom;

// Mum stands 1.2 to the left of the girl, close enough for held clothes to be near both. What
// decides is the part they are held to.
TEST_F(Dressing, ClothesGoToWhomTheyAreHeldThoughSomebodyIsRightBeside) {
    AddGround();
    SandboxObject &mum = MakePerson("Npc002", {-1.2f, 1.4f}), &girl = MakePerson("Npc001", {0, 1});
    for (SandboxObject* each : {&mum, &girl}) {
        // Both are put down and given a second to settle, since the places below are read from
        // where their colliders are then.
        SandboxBehaviour::PutDown(*each, each->object().worldPosition());
        Wait(1);
    }
    const auto hold = [&](const char* name, Vec2 place) -> SandboxObject& {
        SandboxObject& thing = Make(fmt::format("Contents/Common/Prefabs/DressUp/{}", name), {7, 1});
        Wait(0.5);
        // The finger takes the thing slightly above its position, at 0.3, and carries it by that
        // point.
        Carry(At(thing) + Vec2(0, 0.3f), place);
        Wait(1);
        return thing;
    };
    // The middle of a part's collider, turned into the world object's own coordinates, in which
    // things are placed and carried.
    const auto placeOf = [&](const SandboxObject& who, std::string_view part) {
        return world->object().ToLocal(who.object().NeedBelow(part).Need<Collider>().bounds().center());
    };
    EXPECT_TRUE(hold("Wings1", placeOf(girl, "FaceLiquid")).LiesIn(girl));
    constexpr Vec2 up{0, 1.2f};
    EXPECT_TRUE(hold("HeadWear2", placeOf(girl, "Head") + up).LiesIn(girl)) << "it stands on the hair";
    EXPECT_TRUE(hold("HeadWear4", placeOf(mum, "Head") + up).LiesIn(mum));
}

}  // namespace game::Sandbox
