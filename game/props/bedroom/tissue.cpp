#include "game/props/bedroom/tissue.h"

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterDragTissue, "Sandbox.CustomActionAfterDragTissue");
COMPONENT(CustomActionAfterPlaceTissueBox, "Sandbox.CustomActionAfterPlaceTissueBox");

void CustomActionAfterDragTissue::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    Wry->Need<SpriteRenderer>().color = {1, 1, 1, 1};
}

void CustomActionAfterDragTissue::PutIntoBox() {
    Wry->Need<SpriteRenderer>().color = {0, 0, 0, 0};
    Wry->active(true);
    Wet->active(false);
    Crease->active(false);
    Need<SandboxObject>().variety = "TissueNotUse";
}

// --- The box

void CustomActionAfterPlaceTissueBox::OnFirstFrame() { CheckTissueCount(); }

void CustomActionAfterPlaceTissueBox::CheckTissueCount() {
    const auto& inside = object().NeedBelow("Container").Need<SandboxSlot>();
    // The last one lies too deep to stick out.
    for (const Ref<SceneObject>& part : TissueParts) part->active(inside.objectCount() > 1);
}

void CustomActionAfterPlaceTissueBox::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                  SandboxBehaviour& behaviour) {
    if (auto* tissue = giver.object().Get<CustomActionAfterDragTissue>()) tissue->PutIntoBox();
    if (!behaviour.isDeserializing())
        SoundManager::PlaySound("P003BedRoom_Tissue_In", object().FindChild("Sounds"));
    CheckTissueCount();
}

void CustomActionAfterPlaceTissueBox::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject&,
                                                                SandboxBehaviour& behaviour) {
    if (behaviour.lastStatus() != BehaviourStatus::Started) return;
    SoundManager::PlaySound("P003BedRoom_Tissue_Out", object().FindChild("Sounds"));
    CheckTissueCount();
}

}  // namespace game::Sandbox
