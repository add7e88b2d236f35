#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourDrag);

void SandboxBehaviourDrag::Drag(PointerEvent&) {}
void SandboxBehaviourDrag::OnStart(const BehaviourArgs*) {}
void SandboxBehaviourDrag::OnEnd() {}

}  // namespace game::Sandbox
