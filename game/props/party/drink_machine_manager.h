// The party's drink machine. A tap shows the next drink; who holds a cup under it gets some. Its lever fills
// what stands there.
#pragma once

#include <vector>

#include "engine/drawing/particle_system.h"
#include "engine/motion/routine.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

// Its looks are direct children, called "DrinkMechine...". Each has a slot as a child, where cups are filled.
class DrinkMachineManager final : public Component, public Sandbox::IObjectSerializable {
 public:
    // Where it is tapped.
    Ref<Sandbox::SandboxSlot> m_slot;
    // The looks, and what pours out of each.
    std::vector<Ref<SceneObject>> DrinkMechines;
    std::vector<Ref<ParticleSystem>> DrinkMechinesPar;

    FIELDS(m_slot, DrinkMechines, DrinkMechinesPar, PullLever)

    // The machine to which a slot belongs; null for all others.
    static DrinkMachineManager* Of(const Sandbox::SandboxSlot& slot);

    void Switch(int index);
    void Switch();
    void PlayDrinkMachinePar(bool play) const;
    // Without a cup there, it is tapped like the rest.
    void PullLever();

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    std::string key() const;
    // Fills a cup for a while, unless it is taken away.
    Routine Pour(Ref<Sandbox::SandboxBehaviour> flow);

    int _currentIndex = 0;
};

}  // namespace game
