// What pets and animals do alike.
#pragma once

#include <string>
#include <string_view>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox::Creature {

// Leaves something of a kind behind, below a creature on a toilet.
void Poop(std::string_view path, const std::string& kind, const SceneObject& toilet, Vec2 creature);

// It takes a bite, and two seconds later one can see how it liked that.
void Taste(SandboxObject& eater, const SandboxObject& food);

}  // namespace game::Sandbox::Creature
