#include "game/props/pet_room/pet_shit.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(PetShit, "PetShit");

// The name becomes part of a path, and may come from a damaged file.
static bool IsPlainFileName(const std::string& name) {
    return std::ranges::all_of(name,
                               [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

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
    const std::string kind = Recall<std::string>(*this).value_or("");
    if (!kind.empty() && IsPlainFileName(kind)) PoopShit(kind);
}

}  // namespace game::Sandbox
