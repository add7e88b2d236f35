// The animations of pets and animals, as their controllers have them.
#pragma once

#include <string>
#include <string_view>

#include "engine/animation/animator.h"

namespace game::Sandbox::Moves {

using namespace engine;

// One of those that begin like that, by chance: "aniShow001" or "aniShow002". Empty when there is none.
std::string PickOne(const Animator& animator, std::string_view stem);

// Goes over into a state. That takes so much of what was played until now.
void CrossFade(Animator& animator, std::string_view state, float share);
// The same, and waits as long as the state's clip lasts. An empty name is over at once.
Routine PlayToEnd(Ref<Animator> animator, std::string state, float share);

}  // namespace game::Sandbox::Moves
