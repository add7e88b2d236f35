// How the magic room's things colour somebody: seen, heard, and kept.
#pragma once

#include <string_view>

#include "game/characters/face/skin.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// The saturation of all colours out of tubes.
inline constexpr float richColor = 4;

// Makes an effect of the magic room below an object, like "ChangeSkinColor". One that goes on is over after
// so many seconds.
Ref<SceneObject> PlayPar(std::string_view name, SceneObject& parent, float seconds = 0);

// Of whom a tool touches the head; null for all that is no head, and while the person isn't ready.
const Characters::DeployersGenerator* HeadOf(const SandboxSlot& receiver);

void PaintSkin(const Characters::DeployersGenerator& person, const Characters::Skin& skin,
               const SandboxObject& tool, const SceneObject& soundsTF);

}  // namespace game::Sandbox
