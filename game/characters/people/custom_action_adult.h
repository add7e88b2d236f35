// How a person takes what a child does with them: carries or seats them, gives them something to hold or to
// eat, puts them to bed.
#pragma once

#include <string_view>

#include "engine/animation/animator.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Stands on the person's root.
class CustomActionAdult final : public Component,
                                public ICustomActionAfterGround,
                                public ICustomActionDrag,
                                public ICustomActionHold,
                                public ICustomActionSit,
                                public ICustomActionSleep,
                                public ICustomActionFeed,
                                public ICustomActionAfterPlaceFishtank {
 public:
    // Where the person is heard; without it, at the child "Sounds".
    Ref<SceneObject> soundsTF;

    FIELDS(soundsTF)

    HEARS(StartCustomActionAfterGround)
    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)
    HEARS(EnterCustomActionHold)
    HEARS(StartCustomActionHold)
    HEARS(EndCustomActionHold)
    HEARS(EnterCustomActionSit)
    HEARS(StartCustomActionSit)
    HEARS(EndCustomActionSit)
    HEARS(StartCustomActionSleep)
    HEARS(EndCustomActionSleep)
    HEARS(EnterCustomActionFeed)
    HEARS(StartCustomActionFeed)
    HEARS(EndCustomActionFeed)
    HEARS(StartCustomActionAfterPlaceFishtank)
    HEARS(EndCustomActionAfterPlaceFishtank)

    // Takes the pose, and lets the clothes fall as they do then; or stands.
    void Sit(bool sits) const;

    void OnFrame() override;

 private:
    SandboxObject& person() const { return Need<SandboxObject>(); }
    Animator& animator() const { return person().mainSlot()->object().Need<Animator>(); }
    Characters::DeployersGenerator& generator() const;

    // Nobody sleeps with a ball in the hand, or in wings.
    void PutThingsAside();
    Routine FallAsleep();
    Routine Eat(Ref<SandboxObject> food);

    SceneObject& sounds() const { return soundsTF ? *soundsTF : person().soundTransform(); }
    void PlaySound(std::string_view name) const;
    void PlayAtMouth(std::string_view effect) const;

    // Can somebody drink that now?
    bool Drinks(const SandboxObject& thing) const;

    RoutineHandle fallingAsleep_;
    Drinking drinking_;
};

}  // namespace game::Sandbox
