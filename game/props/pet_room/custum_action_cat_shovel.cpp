#include "game/props/pet_room/custum_action_cat_shovel.h"

#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionCatShovel, "CustumActionCatShovel");

void CustumActionCatShovel::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                     SandboxBehaviour&) {
    SandboxObject& touched = *receiver.sandboxObject();
    if (touched.variety != "PetFood") return;
    const auto puff = Function::PlayParticleOnSandObject("Particles/Prefabs/P006PetRoom/P006_Shit.prefab",
                                                         SandboxWorld::instance()->object());
    if (puff) puff->worldPosition(Vec2(touched.object().worldPosition()));
    SoundManager::PlaySound("P006PetRoom_Clear_Shit", &giver.soundTransform());
    TrackInteract(giver, touched.path);
    Feeding::Consume(touched);
}

}  // namespace game::Sandbox
