// The magic broom hovers when it is tapped or ridden, and leaves a trail of stars. It flies with its handle
// first. In somebody's hand it is still.
#pragma once

#include <vector>

#include "game/props/common/bob.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class BroomCustomAction final : public Bob,
                                public IHeld,
                                public ICustomActionAfterPlace,
                                public ICustomActionDrag,
                                public IObjectSerializable {
 public:
    // Its trail.
    Ref<SceneObject> dragParticleRoot;
    // Its seats.
    std::vector<Ref<SandboxSlot>> containers;
    // Where it is tapped.
    Ref<SandboxSlot> slot;
    // What is drawn of it, with its handle to the left.
    Ref<SceneObject> look;

    MORE_FIELDS(Bob, dragParticleRoot, containers, slot, look)

    // In a hand it comes to rest, and nobody gets on it.
    void BeHeld(bool held) override;
    void stopAni();
    // Turns its handle to that side. The seats go along.
    void PointTo(bool right) const;

    void OnFirstFrame() override;
    void OnFrame() override;
    // Somebody sits on it.
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)
    // Tomorrow it points to the same side.
    void Serialize() override;
    void Deserialize() override;

 private:
    bool isRidden() const;
    void TakeOff();
    void ShowTrail(bool shown) const;
    static Routine SitDown(Ref<SandboxObject> rider, Ref<SandboxSlot> seat);

    bool isHolded_ = false, isDragging_ = false;
    // How far to the right it last knew its way.
    float knownAt_ = 0;
};

}  // namespace game::Sandbox
