/*
 * Carries one helping of colour from the pot to a head. The liquid's sprite is the whole memory of
 * it: its colour is what was taken up, and its being active means the spoon is full. TakeUp fills
 * it, and painting somebody empties it.
 */
#include "game/props/magic_room/custum_action_spoon.h"

#include "game/props/magic_room/paint_skin.h"

namespace game::Sandbox {

using namespace Characters;

COMPONENT(CustumActionSpoon, "CustumActionSpoon");

void CustumActionSpoon::TakeUp(Color water) const {
    liquidSR->color = water;
    liquidSR->object().active(true);
}

void CustumActionSpoon::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                 SandboxBehaviour&) {
    const DeployersGenerator* person = HeadOf(receiver);
    if (!person || !liquidSR->object().active()) return;
    const bool isPlain = AreAlike(liquidSR->color, {1, 1, 1});
    const std::optional<Skin> skin = isPlain ? OwnSkinOf(*person) : Skin{liquidSR->color, richColor};
    // With no skin to give back, the spoon stays full.
    if (!skin) return;
    PaintSkin(*person, *skin, giver, *soundsTF);
    liquidSR->object().active(false);
}

}  // namespace game::Sandbox
