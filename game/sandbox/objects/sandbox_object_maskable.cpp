#include "game/sandbox/objects/sandbox_object_maskable.h"

#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

COMPONENT(SandboxObjectMaskable, "Sandbox.SandboxObjectMaskable");

void SandboxObjectMaskable::SetMask(MaskMode interaction, bool force, bool recursive) {
    auto* thing = object().Get<SandboxObject>();
    if (force || interaction != maskInteraction_) {
        maskInteraction_ = interaction;
        for (Renderer* renderer : object().GetAllBelow<Renderer>(Search::InactiveToo))
            renderer->mask = interaction;
    }
    if (!recursive || !thing) return;
    for (const SandboxSlot* slot : thing->slots())
        for (SandboxObject* held : slot->objects())
            if (GetMaskable(*held).maskInteraction() != interaction)
                GetMaskable(*held).SetMask(interaction, force, true);
}

}  // namespace game::Sandbox
