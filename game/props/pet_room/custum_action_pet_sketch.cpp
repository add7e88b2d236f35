#include "game/props/pet_room/custum_action_pet_sketch.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "game/props/pets/pet_base.h"
#include "game/sandbox/objects/sandbox_camera.h"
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
    View* view = View::instance();
    const SandboxCamera* camera = SandboxCamera::instance();
    if (!view || !camera) return;
    const Rect world = view->world();
    const float seen = camera->view().size().x, span = world.size().x - seen;
    if (span <= 0) return;
    const float left = egg.object().worldPosition().x - seen / 2 - world.min.x;
    const Vec2 there{std::clamp(left / span, 0.f, 1.f), view->normalizedPosition().y};
    Animate(view, &View::normalizedPosition, &View::normalizedPosition, there, 0.6f);
}

}  // namespace game::Sandbox
