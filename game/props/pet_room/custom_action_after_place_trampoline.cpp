#include "game/props/pet_room/custom_action_after_place_trampoline.h"

#include <fmt/format.h>

#include "engine/motion/sequence.h"
#include "game/sandbox/objects/sandbox_object_tween.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceTrampoline, "CustomActionAfterPlaceTrampoline");

std::string CustomActionAfterPlaceTrampoline::TweenId(const SandboxObject& jumper) {
    return fmt::format("CustomActionAfterPlaceTrampoline_{}", jumper.object().id());
}

void CustomActionAfterPlaceTrampoline::StartCustomActionAfterPlace(SandboxSlot& receiver,
                                                                   SandboxObject& giver, SandboxBehaviour&) {
    KillTweens(TweenId(giver));
    const float half = duration / 2;
    Sequence()
        .Call([this, slot = Ref<SandboxSlot>(receiver)] {
            if (slot) Bounce(*slot);
        })
        .Append(SandboxObjectTween::DoBlendableLocalMove(giver, {0, delta}, half).Ease(Ease::OutSine))
        .Append(SandboxObjectTween::DoBlendableLocalMove(giver, {0, -delta}, half).Ease(Ease::InSine))
        .Loop(Endless)
        .Id(TweenId(giver))
        .Owner(giver);
}

void CustomActionAfterPlaceTrampoline::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    KillTweens(TweenId(giver));
}

void CustomActionAfterPlaceTrampoline::Bounce(const SandboxSlot& slot) const {
    const std::string id = fmt::format("CustomActionAfterPlaceTrampoline{}", slot.object().id());
    SandboxSlot& body = *slot.sandboxObject()->mainSlot();
    const Vec2 atRest = body.initialLocalScale();
    KillTweens(id);
    body.localScale(atRest);
    PunchScale(body.object(), atRest * 0.1f, 0.2f).Id(id);
    SoundManager::PlaySound("P006PetRoom_Jump", &slot.sandboxObject()->soundTransform());
}

}  // namespace game::Sandbox
