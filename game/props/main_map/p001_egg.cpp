/*
 * On its first frame, puts the catfish picture into the skeleton's "egg" slot and sets that slot's
 * _ResultColor to zero in all four channels, if the slot has a material.
 */
#include "game/props/main_map/p001_egg.h"

#include "engine/scene/scene_object.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/frame/helpers/utilities.h"

namespace game {

COMPONENT(P001Egg, "P001Egg");

void P001Egg::OnFirstFrame() {
    auto& spineChange = Need<Characters::SpineAttachmentSwitchEx>();
    spineChange.ChangeTexture(
        "egg", Utilities::LoadByRelativePath<Sprite>("Contents/P006PetRoom/Textures/Egg/Egg_Catfish001.dyn"));
    if (Material* shell = spineChange.TryGetMaterialBySlotName("egg"))
        shell->Set("_ResultColor", Color{0, 0, 0, 0});
}

}  // namespace game
