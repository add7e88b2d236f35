#include "game/props/pet_room/pet_snack.h"

#include "engine/drawing/sprite_renderer.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/records/memory.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(PetSnack, "PetSnack");

void PetSnack::OnFirstFrame() {
    if (foodType == Solid) Need<SandboxObject>().mainSlot()->onClick().Add(this, [this] { OpenPack(); });
}

void PetSnack::OpenPack() {
    if (isOpen()) return;
    curStatus_ = Edible;
    UpdateStatus();
    Save(*this);
    const auto scraps = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P003BedRoom/P003_PackagingBag.prefab", object(), 999);
    if (scraps) scraps->worldPosition(Vec2(object().NeedBelow("Main").worldPosition()));
    SoundManager::PlaySound(isCan ? "P006PetRoom_OpenCan" : "P006PetRoom_OpenSnack",
                            object().FindChild("Sounds"));
}

void PetSnack::UpdateStatus() {
    packingTs->active(!isOpen());
    edibleTs->active(isOpen());
    auto& snack = Need<SandboxObject>();
    const SceneObject &look = isOpen() ? *edibleTs : *packingTs, &main = snack.mainSlot()->object();
    const auto* outline = look.Get<PolygonCollider>();
    const auto* picture = look.Get<SpriteRenderer>();
    if (auto* body = main.Get<PolygonCollider>(); body && outline) {
        body->offset(outline->offset());
        body->paths(outline->paths());
    } else if (auto* box = main.Get<BoxCollider>(); box && picture) {
        // Packets lie close together, and what is in them is larger.
        const Rect seen = picture->worldBounds(), shape{main.ToLocal(seen.min), main.ToLocal(seen.max)};
        box->size(shape.size());
        box->offset(shape.center());
    }
    snack.RefreshMainSlotInitialData();
}

void PetSnack::Serialize() { Remember(*this, int{curStatus_}); }
void PetSnack::Deserialize() {
    curStatus_ = Recall<int>(*this) == Edible ? Edible : Packing;
    UpdateStatus();
}

}  // namespace game::Sandbox
