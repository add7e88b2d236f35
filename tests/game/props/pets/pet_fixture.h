// A small world with the pets and the things of their room, made from the game's own templates.
#pragma once

#include <cstdlib>
#include <string>

#include <gtest/gtest.h>

#include "engine/storage/resources.h"
#include "game/props/pets/pet_state.h"
#include "tests/game/sandbox/play_world.h"

namespace game::Sandbox {

// Resources come before the world that is made of them.
struct Package {
    Package() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }
};

class PetFixture : public testing::Test, private Package, protected PlayWorld {
 protected:
    // From the pet room, unless the path is whole.
    SandboxObject& Make(const std::string& name, Vec2 place) const {
        const std::string path =
            name.starts_with("Contents/") ? name : "Contents/P006PetRoom/Prefabs/" + name;
        SandboxObject* thing = SandboxObjectManager::CreateObject(path, &world->object());
        thing->localPosition(place);
        Frames(3);
        return *thing;
    }
    SandboxObject& MakePet(const std::string& key, IPet::Grade grade, Vec2 place = {0, 1}) const {
        SandboxObject& pet = Make("Pet/" + key + "/" + key, place);
        if (grade == IPet::Egg) return pet;
        auto& base = pet.Need<PetBase>();
        base.petGrade(grade);
        base.UpdateSkeleton();
        return pet;
    }
    // Puts one thing into a slot of another, as a finger does.
    static void PutInto(SandboxObject& holder, std::string_view slot, SandboxObject& thing,
                        std::string_view behaviour = "Sandbox.SandboxBehaviourPlace") {
        auto* puts = SandboxBehaviourManager::GetBehaviour(*BehaviourType::Named(behaviour),
                                                           *holder.FindSlot(slot), thing);
        ASSERT_TRUE(puts) << holder.object().name() << " takes no " << thing.object().name();
        puts->Start();
        Wait(0.4);
    }
};

}  // namespace game::Sandbox
