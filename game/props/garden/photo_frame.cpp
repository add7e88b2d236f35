#include "game/props/garden/photo_frame.h"

#include <algorithm>

#include "engine/storage/resources.h"
#include "game/frame/pages/function.h"
#include "game/props/garden/photo.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionPhotoFrame, "P004.CustomActionPhotoFrame");

void CustomActionPhotoFrame::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                         SandboxBehaviour& behaviour) {
    if (receiver.object().name() == "Container") CheckReplacePhoto(receiver, giver, behaviour);
}

void CustomActionPhotoFrame::CheckReplacePhoto(SandboxSlot&, SandboxObject& giver,
                                               SandboxBehaviour& behaviour) {
    // The card goes up in the frame.
    giver.localScale({0, 0});
    if (container->isFull()) GiveBack(*container->objects().front());
    const Ref<Sprite> photo =
        CustomActionPhoto::Load(giver.object().Need<CustomActionPhoto>().photoKey,
                                [this](Vec2 size) { return std::max(pWidth / size.x, pHeight / size.y); });
    if (photo) photoSp->sprite = photo;
    if (behaviour.isDeserializing()) return;
    Function::PlayParticleOnSandObject("Particles/Prefabs/P006PetRoom/P006_ChangePic.prefab",
                                       object().NeedBelow("Photo"), 100, 0, true);
    SoundManager::PlaySound("Particle_DressUp", object().FindChild("Sounds"));
    Resources::ReleaseUnused();
}

void CustomActionPhotoFrame::GiveBack(SandboxObject& card) {
    Landing::TakeOut(card);
    card.localScale({1, 1});
    card.localEulerAngles(0);
    // It must not fall back into the frame.
    container->interactiveLockers.insert(this);
    SandboxBehaviour::PutDown(card, card.object().worldPosition());
    container->interactiveLockers.erase(this);
}

}  // namespace game::Sandbox
