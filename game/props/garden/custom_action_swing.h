// A swing that moves while somebody is on it.
#pragma once

#include "game/props/common/switch_active_child.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

// People sit in its slot "HumanContainer", and everything else lies in "Container".
class CustomActionSwing final : public Component, public ICustomActionAfterPlace, public ICustomActionSit {
 public:
    // Shows "Open" while it moves, and "Close" while it hangs still.
    Ref<SwitchActiveChild> switcher;
    // What sways, and what holds the slots, which sway along.
    Ref<SceneObject> ropes, seats;

    FIELDS(switcher, ropes, seats)

    void OnLateFrame() override { seats->localRotation(ropes->active() ? ropes->localRotation() : 0); }
    void StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour&) override {
        Begin(receiver);
    }
    void EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&,
                                   SandboxBehaviour& behaviour) override {
        CheckEnd(receiver, behaviour);
    }
    void StartCustomActionSit(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour&) override {
        Begin(receiver);
    }
    void EndCustomActionSit(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour& behaviour) override {
        CheckEnd(receiver, behaviour);
    }

 private:
    bool isShown(std::string_view look) const;
    void Begin(const SandboxSlot& receiver) const;
    void CheckEnd(const SandboxSlot& receiver, const SandboxBehaviour& behaviour) const;
};

}  // namespace game::Sandbox
