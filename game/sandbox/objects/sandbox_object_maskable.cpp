#include "game/sandbox/objects/sandbox_object_maskable.h"

#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

COMPONENT(SandboxObjectMaskable, "Sandbox.SandboxObjectMaskable");

namespace {

void Mask(Renderer& renderer, MaskMode interaction) {
    renderer.mask = interaction;
    // Paint ends where the face does that wears it.
    renderer.isFramed = renderer.object().name() == "sprite" && renderer.object().FindAbove("FacePainting");
}

}  // namespace

void SandboxObjectMaskable::SetMask(MaskMode interaction, bool force, bool recursive) {
    const auto* thing = object().Get<SandboxObject>();
    if (force || interaction != maskInteraction_) {
        maskInteraction_ = interaction;
        IPerson* person = thing ? thing->person() : nullptr;
        for (Renderer* renderer : object().GetAllBelow<Renderer>(Search::InactiveToo)) {
            const bool isPicture =
                dynamic_cast<SpriteRenderer*>(renderer) || dynamic_cast<ParticleSystem*>(renderer);
            // People have a say in how their bodies are masked.
            if (isPicture ? renderer->object().tag == "CustomMaterial" : person != nullptr) continue;
            if (!IsHeld(renderer->object())) Mask(*renderer, interaction);
        }
        if (person) person->Mask(interaction);
    }
    if (!recursive || !thing) return;
    for (const SandboxSlot* slot : thing->slots())
        for (SandboxObject* held : slot->objects())
            if (GetMaskable(*held).maskInteraction() != interaction)
                GetMaskable(*held).SetMask(interaction, force, true);
}

bool SandboxObjectMaskable::IsHeld(const SceneObject& part) const {
    const auto* owner = part.GetAbove<SandboxObject>();
    return owner && owner->belongSlot && &owner->object() != &object() && owner->object().IsWithin(object());
}

}  // namespace game::Sandbox
