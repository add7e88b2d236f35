// The gingerbread man: he is glad when he is tapped, holds things, and eats.
#pragma once

#include "engine/animation/animator.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionGingerbreadMan final : public Component,
                                         public ICustomActionDrag,
                                         public ICustomActionHold,
                                         public ICustomActionFeed {
 public:
    Ref<Animator> anim;
    Ref<SceneObject> mouthTF;
    // Where he is heard.
    Ref<SceneObject> soundsTF;

    FIELDS(anim, mouthTF, soundsTF)

    void OnFirstFrame() override;
    HEARS(EnterCustomActionHold)
    HEARS(StartCustomActionHold)
    HEARS(EndCustomActionHold)
    HEARS(StartCustomActionFeed)

 private:
    void OnClick() const;
    Routine Eat(Ref<SandboxObject> food);
    void PlayAtMouth(std::string_view effect) const;

    bool isEating = false;
};

}  // namespace game::Sandbox
