// A frame on an easel. It shows the photo that is put into it, and gives back the one from before.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class CustomActionPhotoFrame final : public Component, public ICustomActionAfterPlace {
 public:
    // Takes two cards: a new one comes in before the old one goes.
    Ref<SandboxSlot> container;
    // Its picture, and how large that is at least, in pixels.
    Ref<SpriteRenderer> photoSp;
    float pWidth = 0, pHeight = 0;

    FIELDS(container, photoSp, pWidth, pHeight)

    HEARS(StartCustomActionAfterPlace)
    void CheckReplacePhoto(SandboxSlot& receiver, SandboxObject& giver, SandboxBehaviour& behaviour);

 private:
    void GiveBack(SandboxObject& card);
};

}  // namespace game::Sandbox
