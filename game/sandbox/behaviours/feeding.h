// What happens at a mouth. People, pets, animals and the gingerbread man eat what is let go there, and drink
// what is held to it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/sandbox/behaviours/i_cup.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class Feeding {
 public:
    // What there is to eat of what was let go at the mouth: the thing itself, or what lies in a bowl. Null
    // when that is nothing. Cups and bowls go back where they came from, and everything when somebody
    // `refuses` to eat. Ends the behaviour.
    static SandboxObject* TakeFood(SandboxBehaviour& feed, bool refuses = false);
    // What is heard then: bites, or gulps.
    static std::string SoundOf(const SandboxObject& food);
    // And what falls from the mouth: crumbs, or drops.
    static std::string ParticleOf(const SandboxObject& food);
    // It is eaten up, and will be back tomorrow if it belongs to the room.
    static void Consume(SandboxObject& food);
};

// Somebody drinks, as long as the cup stays at the mouth.
class Drinking {
 public:
    // How much is in it, from 0 to 1. What is no cup is always full.
    static float FullnessOf(const SandboxObject& drink);

    // Tilts the cup, which runs out into the drinker.
    void Begin(SandboxObject& drink, SandboxObject& drinker, SceneObject& sounds);
    void End(SandboxObject& drink, SandboxObject& drinker, SceneObject& sounds);
    // Is called each frame, and hears when a cup has run dry.
    void Step(SceneObject& sounds, const std::function<void()>& onDry = {});

 private:
    static std::string TweenId(const SandboxObject& drinker);

    std::vector<Ref<SandboxObject>> cups_;
};

}  // namespace game::Sandbox
