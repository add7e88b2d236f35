#include "game/props/pets/pet_shit.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(PetShit, "PetShit");

void PetShit::PoopShit(std::string kind) {
    poopShit = std::move(kind);
    UpdateShit();
}

void PetShit::UpdateShit() {
    auto* shown = Need<SandboxObject>().mainSlot()->object().GetBelow<SpriteRenderer>();
    const auto picture = Utilities::LoadByRelativePath<Sprite>(
        fmt::format("Contents/P006PetRoom/Textures/Shit/{}.dyn", poopShit));
    if (!picture) LogError("{} has no picture \"{}\"", object().path(), poopShit);
    if (shown && picture) shown->sprite = picture;
}

void PetShit::ClearData() { SandboxObjectManager::ResetObjectData(Need<SandboxObject>(), true, true); }

void PetShit::Serialize() {
    if (!poopShit.empty()) Remember(*this, poopShit);
}

void PetShit::Deserialize() {
    if (const auto kind = RecallFileName(*this)) PoopShit(*kind);
}

}  // namespace game::Sandbox
