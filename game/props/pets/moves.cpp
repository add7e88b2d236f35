#include "game/props/pets/moves.h"

#include <vector>

#include "engine/base/random.h"

namespace game::Sandbox {

std::string Moves::PickOne(const Animator& animator, std::string_view stem) {
    std::vector<std::string_view> found;
    if (animator.controller() && animator.layerCount() > 0)
        for (const Controller::State& state : animator.controller()->layers[0].states)
            if (state.name.starts_with(stem)) found.push_back(state.name);
    return found.empty() ? "" : std::string(found[Random::Int(0, static_cast<int>(found.size()))]);
}

void Moves::CrossFade(Animator& animator, std::string_view state, float share) {
    if (state.empty()) return;
    const Controller::State* before = animator.state();
    animator.CrossFade(state, before ? share * animator.ClipLength(before->name) : 0);
}

Moves::Routine Moves::PlayToEnd(Ref<Animator> animator, std::string state, float share) {
    if (!animator || state.empty()) co_return;
    CrossFade(*animator, state, share);
    co_await Seconds(animator->ClipLength(state));
}

}  // namespace game::Sandbox
