#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"

#include "engine/motion/sequence.h"
#include "game/sandbox/behaviours/landing.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourSleep);

bool SandboxBehaviourSleep::IsEnabled() const { return !receiver().isFull() && IsNearestFree(); }

void SandboxBehaviourSleep::OnStart(const BehaviourArgs*) {
    receiver().AddObject(giver());
    Travel(bed(),
           Sequence().Append(Straight(bed())).Join(SandboxObjectTween::DoLocalRotate(giver(), 0, 0.2f)));
    // The bed folds its quilt back before anybody lies in it.
    TellReceiver(&ICustomActionSleep::StartCustomActionSleep);
    Tell(giver(), &ICustomActionSleep::StartCustomActionSleep);
}

void SandboxBehaviourSleep::OnArrive() {
    LastingBehaviour::OnArrive();
    Landing::MakeWay(giver());
}

void SandboxBehaviourSleep::OnEnd() {
    TellReceiver(&ICustomActionSleep::EndCustomActionSleep);
    if (complete()) Tell(giver(), &ICustomActionSleep::EndCustomActionSleep);
}

void SandboxBehaviourSleep::Deserialize() {
    receiver().AddObject(giver());
    giver().localPosition(bed());
    giver().localEulerAngles(0);
    Tell(giver(), &ICustomActionSleep::StartCustomActionSleep);
}

}  // namespace game::Sandbox
