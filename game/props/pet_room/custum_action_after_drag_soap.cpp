#include "game/props/pet_room/custum_action_after_drag_soap.h"

#include "game/frame/pages/function.h"
#include "game/props/pets/pet_base.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragSoap, "CustumActionAfterDragSoap");

void CustumActionAfterDragSoap::PlayParticle(const SandboxSlot& receiver) const {
    SceneObject& pet = receiver.sandboxObject()->object();
    Ref<SceneObject> bubble = pet.FindChild("bubble");
    if (!bubble) {
        bubble = Function::PlayParticleOnSandObject(bubbleParticle->object().madeFrom, pet, 100, 0, false);
        if (!bubble) return;
        bubble->name("bubble");
        const auto* base = pet.Get<PetBase>();
        bubble->localPosition(base ? base->OffsetParticle() : Vec2(0, 0));
    }
    bubble->Need<ParticleSystem>().Play();
    bubbleParticle->Play();
}

void CustumActionAfterDragSoap::StopParticle(const SandboxSlot& receiver) const {
    if (const SceneObject* bubble = receiver.sandboxObject()->object().FindChild("bubble"))
        bubble->Need<ParticleSystem>().Stop();
    bubbleParticle->Stop();
}

void CustumActionAfterDragSoap::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                         SandboxBehaviour&) {
    if (receiver.sandboxObject()->variety == "Pet") PlayParticle(receiver);
}

void CustumActionAfterDragSoap::EndCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                       SandboxBehaviour&) {
    StopParticle(receiver);
}

}  // namespace game::Sandbox
