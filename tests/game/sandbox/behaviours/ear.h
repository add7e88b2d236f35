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

#define HEARS(Name) \
    void Name(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) override { Hear(#Name, behaviour); }
    HEARS(EnterCustomActionHold)
    HEARS(StartCustomActionHold)
    HEARS(EndCustomActionHold)
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
    HEARS(EnterCustomActionSit)
    HEARS(StartCustomActionSit)
    HEARS(EndCustomActionSit)
    HEARS(StartCustomActionSleep)
    HEARS(EndCustomActionSleep)
    HEARS(StartCustomActionAfterGround)
    HEARS(EndCustomActionAfterGround)
    HEARS(EnterCustomActionContact)
    HEARS(StartCustomActionContact)
    HEARS(EndCustomActionContact)
    HEARS(EnterCustomActionFeed)
    HEARS(StartCustomActionFeed)
    HEARS(EndCustomActionFeed)
    HEARS(StartCustomActionAfterSwimming)
    HEARS(EndCustomActionAfterSwimming)
#undef HEARS

 private:
    void Hear(std::string hook, const SandboxBehaviour& behaviour);

    std::string heard_;
};

}  // namespace game::Sandbox
