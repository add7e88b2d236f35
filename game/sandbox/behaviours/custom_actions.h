// How the components of a thing hear what happens to it, or in its slots. Each call tells the slot that
// takes, the thing that is given, and what happens. In a start hook, isDeserializing() tells that this is
// only remembered from an earlier day; in an end hook, lastStatus() tells whether it had really begun.
//
// Furniture hears it from each of its slots, also from the board on its top: who means one of them asks the
// receiver which it is.
#pragma once

namespace game::Sandbox {

class SandboxBehaviour;
class SandboxObject;
class SandboxSlot;

#define HOOK(Name) \
    virtual void Name(SandboxSlot& /*receiver*/, SandboxObject& /*giver*/, SandboxBehaviour& /*behaviour*/) {}

// It is picked up, and let go.
struct ICustomActionDrag {
    virtual ~ICustomActionDrag() = default;
    HOOK(StartCustomActionDrag)
    HOOK(EndCustomActionDrag)
};
// A hand is near something, takes it, and has it no longer.
struct ICustomActionHold {
    virtual ~ICustomActionHold() = default;
    HOOK(EnterCustomActionHold)
    HOOK(StartCustomActionHold)
    HOOK(EndCustomActionHold)
};
struct ICustomActionAfterPlace {
    virtual ~ICustomActionAfterPlace() = default;
    HOOK(StartCustomActionAfterPlace)
    HOOK(EndCustomActionAfterPlace)
};
struct ICustomActionSit {
    virtual ~ICustomActionSit() = default;
    HOOK(EnterCustomActionSit)
    HOOK(StartCustomActionSit)
    HOOK(EndCustomActionSit)
};
struct ICustomActionSleep {
    virtual ~ICustomActionSleep() = default;
    HOOK(StartCustomActionSleep)
    HOOK(EndCustomActionSleep)
};
struct ICustomActionShit {
    virtual ~ICustomActionShit() = default;
    HOOK(StartCustomActionShit)
    HOOK(EndCustomActionShit)
};
struct ICustomActionAfterGround {
    virtual ~ICustomActionAfterGround() = default;
    HOOK(StartCustomActionAfterGround)
    HOOK(EndCustomActionAfterGround)
};
struct ICustomActionContact {
    virtual ~ICustomActionContact() = default;
    HOOK(EnterCustomActionContact)
    HOOK(StartCustomActionContact)
    HOOK(EndCustomActionContact)
};
struct ICustomActionFeed {
    virtual ~ICustomActionFeed() = default;
    HOOK(EnterCustomActionFeed)
    HOOK(StartCustomActionFeed)
    HOOK(EndCustomActionFeed)
};
struct ICustomActionAfterSwimming {
    virtual ~ICustomActionAfterSwimming() = default;
    HOOK(StartCustomActionAfterSwimming)
    HOOK(EndCustomActionAfterSwimming)
};
struct ICustomActionAfterPlaceFishtank {
    virtual ~ICustomActionAfterPlaceFishtank() = default;
    HOOK(StartCustomActionAfterPlaceFishtank)
    HOOK(EndCustomActionAfterPlaceFishtank)
};

#undef HOOK

// Declares one of them in the component that hears it.
#define HEARS(Name)                                                                          \
    void Name(::game::Sandbox::SandboxSlot& receiver, ::game::Sandbox::SandboxObject& giver, \
              ::game::Sandbox::SandboxBehaviour& behaviour) override;

}  // namespace game::Sandbox
