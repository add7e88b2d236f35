// The magic broom hovers when it is tapped or ridden, and leaves a trail of stars. In somebody's hand it is
// still.
#pragma once

#include <vector>

#include "game/props/common/bob.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class BroomCustomAction final : public Bob, public ICustomActionAfterPlace, public ICustomActionDrag {
 public:
    // Its trail.
    Ref<SceneObject> dragParticleRoot;
    // Its seats.
    std::vector<Ref<SandboxSlot>> containers;
    // Where it is tapped.
    Ref<SandboxSlot> slot;

    MORE_FIELDS(Bob, dragParticleRoot, containers, slot)

    // Somebody takes it into a hand, where it comes to rest and nobody gets on it, or gives it back.
    void BeHeld(bool held);
    void stopAni();

    void OnFirstFrame() override;
    // Somebody sits on it.
    void StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                     SandboxBehaviour& behaviour) override;
    void EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                   SandboxBehaviour& behaviour) override;
    void StartCustomActionDrag(SandboxSlot& receiver, SandboxObject& giver,
                               SandboxBehaviour& behaviour) override;
    void EndCustomActionDrag(SandboxSlot& receiver, SandboxObject& giver,
                             SandboxBehaviour& behaviour) override;

 private:
    bool isRidden() const;
    void TakeOff();
    void ShowTrail(bool shown) const;
    static Routine SitDown(Ref<SandboxObject> rider, Ref<SandboxSlot> seat);

    bool isHolded_ = false, isDragging_ = false;
};

}  // namespace game::Sandbox
