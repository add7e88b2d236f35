// What pets and animals do alike.
#pragma once

#include <string>
#include <string_view>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox::Creature {

// Leaves something of a kind behind, below a creature on a toilet.
void Poop(std::string_view path, const std::string& kind, const SceneObject& toilet, Vec2 creature);

// An effect at its "Mouth".
void PlayAtMouth(SceneObject& creature, std::string_view effect);
// It has eaten, and two seconds later one can see how it liked that.
Routine Enjoy(Ref<SandboxObject> eater, bool isBadFood);

}  // namespace game::Sandbox::Creature
