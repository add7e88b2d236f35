// A toy that rocks from side to side when it is tapped.
#pragma once

#include <string>

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class ClickToPlayRoll final : public Component, public ICustomActionDrag {
 public:
    // Where it is tapped.
    Ref<SandboxSlot> slot;
    // How far it rocks, in degrees.
    float MaxAngle = 15;
    // Not while it is carried.
    bool CanRoll = true;
    std::string clickSoundEventName;
    Ref<SceneObject> soundsTF;

    FIELDS(slot, MaxAngle, CanRoll, clickSoundEventName, soundsTF)

    void StartRoll();

    void OnFirstFrame() override;
    HEARS(StartCustomActionDrag)
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { CanRoll = true; }

 private:
    std::string id() const { return std::to_string(object().id()) + "Roll"; }

    float originAngle = 0;
};

}  // namespace game::Sandbox
