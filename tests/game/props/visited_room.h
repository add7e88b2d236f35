// The game's own rooms, visited and played in from inside.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "tests/game/next_day.h"

namespace game::Sandbox {

struct VisitedRoom : NextDay {
    VisitedRoom() { Start(); }

    static void Wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
    }
    static SandboxObject& Thing(std::string_view path) { return Scenes::Find(path)->Need<SandboxObject>(); }
    // Lets a thing go on a slot, as a finger does.
    template <class T>
    static void Put(SandboxObject& thing, SandboxSlot& slot) {
        if (thing.belongSlot) thing.belongSlot->RemoveObject(thing, &SandboxWorld::instance()->object());
        if (thing.currentBehaviour) thing.currentBehaviour->End();
        thing.object().worldPosition(Vec2(slot.object().worldPosition()));
        SandboxBehaviourManager::GetBehaviour<T>(slot, thing)->Start();
    }
    static void Put(std::string_view thing, SandboxObject& owner, std::string_view slot) {
        Put<SandboxBehaviourPlace>(Thing(thing), *owner.FindSlot(slot));
        Wait(0.5);
    }
    static bool Shows(std::string_view path) {
        const SceneObject* found = Scenes::Find(path);
        return found && found->activeInScene();
    }
};

}  // namespace game::Sandbox
