#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"

#include "game/sandbox/behaviours/landing.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourSit);

void SandboxBehaviourSit::OnEnter(const BehaviourArgs*) { TellBoth(&ICustomActionSit::EnterCustomActionSit); }

void SandboxBehaviourSit::OnStart(const BehaviourArgs*) {
    receiver().AddObject(giver());
    const Vec2 seat = Target() + OwnOffset(giver().configs.sit.sitOffset);
    Travel(seat, Straight(seat));
    TellBoth(&ICustomActionSit::StartCustomActionSit);
    if (giver().variety != "Adult")
        SoundManager::PlaySound(giver().configs.sound.nameOfFallSound(), &giver().soundTransform());
}

void SandboxBehaviourSit::OnArrive() {
    LastingBehaviour::OnArrive();
    Landing::MakeWay(giver());
}

void SandboxBehaviourSit::OnEnd() { TellBoth(&ICustomActionSit::EndCustomActionSit); }

void SandboxBehaviourSit::Deserialize() {
    Restore();
    giver().localEulerAngles(giver().initialLocalEulerAngles());
    TellBoth(&ICustomActionSit::EnterCustomActionSit);
    TellBoth(&ICustomActionSit::StartCustomActionSit);
}

}  // namespace game::Sandbox
