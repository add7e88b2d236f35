/*
 * Keeps two lists of people: those who may be picked to blink, and those who are showing off.
 * OnFrame prunes the first and runs one countdown for all of them, at the end of which one person,
 * picked at random, blinks. Whoever is switched off during a frame drops out of that list and has
 * to be registered again. The second list changes only through BeginShow and EndShow.
 */
#include "game/characters/face/animator_manager.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"

namespace game::Characters {

COMPONENT(AnimatorManager, "[AnimatorManager]");

namespace {

// Who is switched off neither blinks nor shows anything.
bool IsThere(const Ref<AnimatorDeployer>& person) {
    return person && person->generator().object().activeInScene();
}

}  // namespace

void AnimatorManager::Init() {
    emojiAniOffAction.Add(this, [this] { isEmojiAnimationOff = true; });
    emojiAniOnAction.Add(this, [this] { isEmojiAnimationOff = false; });
}

void AnimatorManager::Register(AnimatorDeployer& person) {
    if (std::ranges::find(animatorDeployers_, &person) == animatorDeployers_.end())
        animatorDeployers_.emplace_back(person);
}

void AnimatorManager::Unregister(const AnimatorDeployer& person) { std::erase(animatorDeployers_, &person); }

int AnimatorManager::AniShowCount() const {
    return static_cast<int>(std::ranges::count_if(showing_, IsThere));
}

void AnimatorManager::BeginShow(AnimatorDeployer& person) {
    // Taking the person out first keeps them in the list once, however often they begin.
    EndShow(person);
    showing_.emplace_back(person);
}

void AnimatorManager::EndShow(const AnimatorDeployer& person) {
    std::erase_if(showing_, [&](const auto& each) { return !each || each == &person; });
}

void AnimatorManager::OnFrame() {
    std::erase_if(animatorDeployers_, [](const auto& each) { return !IsThere(each); });
    // With nobody there the countdown stays full, so the return below keeps Random::Pick from
    // getting an empty list.
    blinkCountDown_ = animatorDeployers_.empty() ? blinkInterval : blinkCountDown_ - Clock::Delta();
    if (blinkCountDown_ > 0) return;
    blinkCountDown_ = blinkInterval;
    Random::Pick(animatorDeployers_)->DoBlink();
}

}  // namespace game::Characters
