// A small world with people, pets and the things of the magic room.
#pragma once

#include "game/sandbox/objects/interfaces.h"
#include "tests/game/props/pets/pet_fixture.h"

namespace game::Sandbox {

class MagicRoom : public PetFixture {
 protected:
    SandboxObject& MakePerson(const char* name, Vec2 place) const {
        SandboxObject& person = Make(fmt::format("Contents/Common/Prefabs/Npc/{}", name), place);
        for (int i = 0; i < 300 && !person.person()->isReady(); i++) RunFrame();
        return person;
    }
    SandboxObject& MakeMagic(const char* name, Vec2 place) const {
        return Make(fmt::format("Contents/P007Magic/Prefabs/{}", name), place);
    }
    // A finger takes it away.
    void TakeAway(SandboxObject& thing) const {
        const Ref<SandboxBehaviour> was = thing.currentBehaviour;
        thing.belongSlot->RemoveObject(thing, &world->object());
        was->End();
    }
};

}  // namespace game::Sandbox
