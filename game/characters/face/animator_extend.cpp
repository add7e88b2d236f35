/*
 * Lets a routine start an animator state and wait until it has run its course, and answers
 * questions about clips by their names.
 */
#include "game/characters/face/animator_extend.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/log.h"

namespace game::Characters {

Routine AnimatorExtend::Play(Ref<Animator> animator, std::string name, int layer) {
    if (!animator->HasState(layer, Animator::Hash(name))) {
        LogError("没有：{}State", name);
        co_return;
    }
    animator->Play(name, layer);
    // An empty reference ends the wait before anything is asked of the animator.
    co_await Until(
        [=] { return !animator || !animator->IsIn(name, layer) || animator->progress(layer) >= 1; });
}

int AnimatorUtilities::GetStateNameCount(const Animator& animator, std::string_view stateName) {
    if (!animator.controller()) return 0;
    // Part of a name is enough, and case counts: "Dance" finds "aniDance1" but not "anidance2".
    const auto has = [=](const auto& clip) { return clip.name.find(stateName) != std::string::npos; };
    return static_cast<int>(std::ranges::count_if(animator.controller()->clips, has));
}

float AnimatorUtilities::GetLengthByName(const Animator& animator, std::string_view name) {
    return animator.ClipLength(name);
}

}  // namespace game::Characters
