#include "game/props/magic_room/custom_action_after_contact_magic_revert_skin.h"

#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/magic_room/paint_skin.h"
#include "game/sandbox/objects/sandbox_object_tween.h"

namespace game::Sandbox {

using namespace Characters;

COMPONENT(CustomActionAfterContactMagicRevertSkin, "CustomActionAfterContactMagicRevertSkin");

void CustomActionAfterContactMagicRevertSkin::DoWandTween(SandboxObject& giver, bool isDumping) {
    wandTween_.Kill();
    wandTween_ = SandboxObjectTween::DoLocalRotate(giver, isDumping ? 25 : 0, wandTweenDur).Owner(*this);
}

void CustomActionAfterContactMagicRevertSkin::EnterCustomActionContact(SandboxSlot& receiver,
                                                                       SandboxObject& giver,
                                                                       SandboxBehaviour&) {
    const DeployersGenerator* person = HeadOf(receiver);
    if (!person) return;
    DoWandTween(giver, true);
    const std::optional<Skin> own = OwnSkinOf(*person);
    if (!own || AreAlike(person->animatorDeployer()->skinColor(), own->color)) return;
    PaintSkin(*person, *own, giver, object().NeedPath("Sounds"));
}

void CustomActionAfterContactMagicRevertSkin::EndCustomActionContact(SandboxSlot& receiver,
                                                                     SandboxObject& giver,
                                                                     SandboxBehaviour&) {
    if (receiver.object().name() == "ParticleHair") DoWandTween(giver, false);
}

}  // namespace game::Sandbox
