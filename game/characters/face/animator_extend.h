// Plays a state once through:
//
//     co_await AnimatorExtend::Play(machine, "aniStart");
//
// A state that the layer lacks is logged, and over at once.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class Animator;
}

namespace game::Characters {

using namespace engine;

struct AnimatorExtend {
    // It is over when the clip ends, or when another state takes its place.
    static Routine Play(Ref<Animator> animator, std::string name, int layer = 0);
};

// Asks about the clips of an animator's controller.
struct AnimatorUtilities {
    // How many have that in their names: the ways to dance, of which one is picked.
    static int GetStateNameCount(const Animator& animator, std::string_view stateName);
    // In seconds; 0 when there is no such clip.
    static float GetLengthByName(const Animator& animator, std::string_view name);
};

}  // namespace game::Characters
