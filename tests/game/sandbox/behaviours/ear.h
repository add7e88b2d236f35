// Writes down what a thing hears of what happens to it and in its slots.
#pragma once

#include <string>

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class Ear final : public Component,
                  public ICustomActionHold,
                  public ICustomActionAfterPlace,
                  public ICustomActionSit,
                  public ICustomActionSleep,
                  public ICustomActionAfterGround,
                  public ICustomActionContact,
                  public ICustomActionFeed,
                  public ICustomActionAfterSwimming {
 public:
    // What was heard since the last time, like "EnterHold StartHold". "+" marks what is only remembered from
    // an earlier day.
    static std::string Heard(const SandboxObject& by);

#define NOTES(Name) \
    void Name(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) override { Hear(#Name, behaviour); }
    NOTES(EnterCustomActionHold)
    NOTES(StartCustomActionHold)
    NOTES(EndCustomActionHold)
    NOTES(StartCustomActionAfterPlace)
    NOTES(EndCustomActionAfterPlace)
    NOTES(EnterCustomActionSit)
    NOTES(StartCustomActionSit)
    NOTES(EndCustomActionSit)
    NOTES(StartCustomActionSleep)
    NOTES(EndCustomActionSleep)
    NOTES(StartCustomActionAfterGround)
    NOTES(EndCustomActionAfterGround)
    NOTES(EnterCustomActionContact)
    NOTES(StartCustomActionContact)
    NOTES(EndCustomActionContact)
    NOTES(EnterCustomActionFeed)
    NOTES(StartCustomActionFeed)
    NOTES(EndCustomActionFeed)
    NOTES(StartCustomActionAfterSwimming)
    NOTES(EndCustomActionAfterSwimming)
#undef NOTES

 private:
    void Hear(std::string hook, const SandboxBehaviour& behaviour);

    std::string heard_;
};

}  // namespace game::Sandbox
