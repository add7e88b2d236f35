// A hair dryer and its like: it runs while it is carried, and blows on those whom it touches.
#pragma once

#include <vector>

#include "game/props/common/touch_effects.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustumActionAfterDragAndPlayParticle final : public Component,
                                                   public ICustomActionDrag,
                                                   public ICustomActionContact {
 public:
    std::vector<FilterNode> filterList;
    // A part of the thing that is seen while it is carried, and after how many seconds.
    Ref<SceneObject> dragParticleRoot;
    float delayTime = 0;
    // A part of it that is seen while it touches somebody.
    Ref<SceneObject> particleOnGiver;
    // What is made for who is touched, at a part of them; without one, where its template says. It stays for
    // so many seconds after that.
    Ref<Template> particleOnReceiver;
    std::string particleNodeNameOnReceiver;
    float receiverDelayDestroy = 0;
    // What is heard of a thing that is seen to run, what ends that, and where from.
    std::string dragSoundEventName, dragStopSoundEventName;
    Ref<SceneObject> soundsTF;

    FIELDS(filterList, dragParticleRoot, delayTime, particleOnGiver, particleOnReceiver,
           particleNodeNameOnReceiver, receiverDelayDestroy, dragSoundEventName, dragStopSoundEventName,
           soundsTF)

    void OnFirstFrame() override;

    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

 private:
    bool Matches(const SandboxSlot& receiver) const;

    RoutineHandle showing_;
};

}  // namespace game::Sandbox
