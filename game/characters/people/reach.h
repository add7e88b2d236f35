#pragma once

#include "engine/animation/animator.h"

namespace game::Sandbox {

class SandboxSlot;

// Lets somebody stretch out the arm of a hand, or sink it again: people and the gingerbread man do so for
// what is held near it.
void Reach(engine::Animator& animator, const SandboxSlot& hand, bool reaches);

}  // namespace game::Sandbox
