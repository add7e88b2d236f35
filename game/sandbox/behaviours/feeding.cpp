/*
 * Turns what is let go or held at a mouth into food that is eaten or a drink that runs out. For
 * food, TakeFood() ends the behaviour and says what can be eaten, and the caller passes that on to
 * Consume(). For drinks, Begin() tilts the cup and starts to drain it, Step() watches it each
 * frame, and End() puts it upright and stops the draining. Begin() and End() find the same
 * draining by the drinker's id.
 */
#include "game/sandbox/behaviours/feeding.h"

#include <algorithm>

#include <fmt/format.h>

#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object_tween.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

namespace {

// A snack without an IPacked component counts as open, and so does anything of another variety.
bool IsPacked(const SandboxObject& thing) {
    const IPacked* packet = thing.object().Get<IPacked>();
    return thing.variety == "Snack" && packet && !packet->isOpen();
}

// What lies in a bowl, if it can be eaten. The bowl is empty then.
SandboxObject* TakeOut(SandboxObject& bowl) {
    SandboxSlot* container = bowl.FindSlot("Container");
    // The checks come before the removal, so that what cannot be eaten stays in the bowl. Only the
    // first thing in it is looked at.
    if (!container || !container->isFull() || container->objectCount() == 0) return nullptr;
    SandboxObject& content = *container->objects().front();
    if (!content.configs.feed.isGiver || IsPacked(content)) return nullptr;
    container->RemoveObject(content, nullptr);
    if (auto* emptied = bowl.object().Get<IBowl>()) emptied->SetEmpty();
    return &content;
}

bool IsGulped(const SandboxObject& food) {
    const auto* eaten = food.object().Get<IFood>();
    return eaten && eaten->isGulped();
}

}  // namespace

SandboxObject* Feeding::TakeFood(SandboxBehaviour& feed, bool refuses) {
    SandboxObject& thing = feed.giver();
    // Read before End(), so that the cast starts from where the thing was let go, even if ending
    // the behaviour moves it.
    const Vec2 here = thing.object().worldPosition();
    feed.End();
    // Comes before the question of refusing: a packed snack is not cast back from here in either
    // case.
    if (IsPacked(thing)) return nullptr;
    if (refuses || thing.variety == "LiquidCup") {
        feed.GiverCastBehaviourOrFall(here);
        return nullptr;
    }
    if (thing.variety != "Feder") return &thing;
    // The food is taken out before the bowl is cast away, so that it does not go along with it.
    SandboxObject* food = TakeOut(thing);
    feed.GiverCastBehaviourOrFall(here);
    return food;
}

std::string Feeding::SoundOf(const SandboxObject& food) {
    return IsGulped(food) ? "Common_Gulp" : "Common_Eat";
}

std::string Feeding::ParticleOf(const SandboxObject& food) { return IsGulped(food) ? "NpcDrink" : "NpcEat"; }

void Feeding::Consume(SandboxObject& food) {
    // The data is reset first, while the thing still exists. Callers ask SoundOf() and
    // ParticleOf() before this, as the food must not be used afterwards.
    SandboxObjectManager::ResetObjectData(food, true, true);
    Destroy(&food.object());
}

// --- Drinking

std::string Drinking::TweenId(const SandboxObject& drinker) {
    // Named after the drinker, not the cup, so that End() stops only this one's draining while
    // others go on drinking.
    return fmt::format("_Progress{}", drinker.object().id());
}

// A cup at 1.5 of 3 gives 0.5. What is below zero counts as 0.
float Drinking::FullnessOf(const SandboxObject& drink) {
    const ICup* cup = drink.object().Get<ICup>();
    return cup ? std::max(cup->liquidprogress() / cup->maxprogress(), 0.f) : 1;
}

void Drinking::Begin(SandboxObject& drink, SandboxObject& drinker, SceneObject& sounds) {
    constexpr float tilted = 35, fullCupSeconds = 3.5f;
    // It comes from the side to which a pet looks.
    const bool isMirrored = drinker.isFlipMainSlot();
    SandboxObjectTween::DoLocalRotate(drink, isMirrored ? -tilted : tilted, 0.2f).Owner(drink);
    // Turned over sideways as well, to match the opposite tilt: an own scale of (1, 1) becomes
    // (-1, 1).
    if (isMirrored)
        SandboxObjectTween::DoLocalScale(drink, drink.ownScale() * Vec2(-1, 1), 0.2f).Owner(drink);
    TrackInteract(drink, drinker.path);
    SoundManager::PlaySound("Common_Drink", &sounds);
    ICup* cup = drink.object().Get<ICup>();
    // What is no cup is still tilted and heard, but does not drain, and Step() never reports it
    // dry.
    if (!cup) return;
    // The time goes with the fullness, so that the cup drains equally fast however much is in it:
    // 3.5 s when full, 1.75 s when half full.
    cup->ChangeMatData("_Progress", -ICup::dry, TweenId(drinker), FullnessOf(drink) * fullCupSeconds);
    cups_.emplace_back(drink);
}

void Drinking::End(SandboxObject& drink, SandboxObject& drinker, SceneObject& sounds) {
    SandboxObjectTween::DoLocalRotate(drink, 0, 0.2f).Owner(drink);
    SandboxObjectTween::DoOwnScale(drink, 0.2f).Owner(drink);
    // What has not been drunk by now stays in the cup.
    KillTweens(TweenId(drinker));
    SoundManager::PlaySound("Common_Drink_Stop", &sounds);
}

void Drinking::Step(SceneObject& sounds, const std::function<void()>& onDry) {
    // A cup is dropped from the list once it is dry, so onDry is called once for it; one destroyed
    // meanwhile is dropped without a sound. As the list is being changed here, onDry must not call
    // Begin() on the same Drinking.
    std::erase_if(cups_, [&](const Ref<SandboxObject>& drink) {
        const ICup* cup = drink ? drink->object().Get<ICup>() : nullptr;
        if (cup && cup->liquidprogress() > ICup::dry) return false;
        if (cup && onDry) onDry();
        if (cup) SoundManager::PlaySound("Common_Drink_Stop", &sounds);
        return true;
    });
}

}  // namespace game::Sandbox
