#include "game/props/common/custom_action_effect_object.h"

namespace game::Sandbox {

COMPONENT(CustomActionEffectObject, "Sandbox.CustomActionEffectObject");

void CustomActionEffectObject::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (holdParticle) holdParticle->Play();
}

void CustomActionEffectObject::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (holdParticle) holdParticle->Stop();
}

}  // namespace game::Sandbox
