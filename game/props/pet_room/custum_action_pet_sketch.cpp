#include "game/props/pet_room/custum_action_pet_sketch.h"

#include "engine/motion/tween.h"
#include "game/props/pets/pet_base.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"

namespace game::Sandbox {

COMPONENT(CustumActionPetSketch, "CustumActionPetSketch");

void CustumActionPetSketch::OnFirstFrame() {
    Need<SandboxObject>().mainSlot()->onClick().Add(this, [this] { FindEgg(); });
}

void CustumActionPetSketch::FindEgg() const {
    const SandboxObject* egg = nullptr;
    for (const SandboxObject* thing : SandboxObjectManager::objects()) {
        const auto* pet = thing->object().Get<PetBase>();
        // Those in the cart are elsewhere.
        const bool waits =
            thing->belongSlot && thing->belongSlot->slotTag == SandboxSlot::SlotTag::ScrollList;
        if (pet && pet->key() == petKey && !waits) egg = thing;
    }
    if (egg) ScrollScrollRectToObject(*egg);
}

void CustumActionPetSketch::ScrollScrollRectToObject(const SandboxObject& egg) {
    using View = SandboxCameraController;
    if (View* view = View::instance())
        Animate(view, &View::normalizedPosition, &View::normalizedPosition,
                view->Towards(egg.object().worldPosition().x), 0.6f);
}

}  // namespace game::Sandbox
