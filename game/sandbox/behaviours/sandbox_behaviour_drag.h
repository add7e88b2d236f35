// A finger carries a thing. Slots under it wake up as it passes, and when it is let go, it goes to the
// nearest one that takes it, to what lies below, or to the ground.
#pragma once

#include <vector>

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourDrag final : public SandboxBehaviour {
 public:
    bool Filt() const override { return giver().configs.drag.isGiver; }
    bool IsEnabled() const override { return !giver().belongSlot || giver().belongSlot->Interactive(); }

    // The finger has moved.
    void Drag(PointerEvent& data);

    // The one that carries a thing now; null while no finger has it.
    static SandboxBehaviourDrag* Of(const SandboxObject& thing);

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;

 private:
    // --- Under the finger

    // Where the finger is, as the giver's parent counts. The world has an edge.
    Vec2 GetDragPosition() const;
    Routine Follow();

    // --- What it passes

    // Brings the candidates up to date: those over which the thing lies, and which would take it.
    void CheckBehavioursOnDrag();
    // Somebody is carried off, from under what is held to them.
    void Leave(const SandboxObject& who) const;
    // Could it go there, were it let go now?
    bool Fits(const SandboxBehaviour& candidate) const;
    // Those of the last check, tagged or not.
    std::vector<SandboxSlot*> SlotsBelow() const;

    // --- Where it goes

    // Starts exactly one other behaviour of the thing, or lets it fall.
    void CheckBehavioursOnEndDrag();
    // What hides a slot from the thing, like a shelf before a drawer.
    const SandboxSlot* BlockerBefore(const SandboxSlot& receiver) const;

    bool isHeld_ = false;
    // Has the finger moved since the last check?
    bool hasMoved_ = false;
    Ref<PointerEvent> finger_;
    RoutineHandle following_;
    // The things whose slots lay below it at the last check.
    std::vector<Ref<SandboxObject>> below_;
    // In the order in which they were entered.
    std::vector<Ref<SandboxBehaviour>> candidates_;
};

}  // namespace game::Sandbox
