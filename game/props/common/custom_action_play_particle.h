// A perfume bottle and its like: it sprays while it is carried, and those whom it touches smell of it.
#pragma once

#include <vector>

#include "game/props/common/touch_effects.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustomActionPlayParticle final : public Component,
                                       public ICustomActionDrag,
                                       public ICustomActionContact {
 public:
    // What it does to one kind of slots.
    struct ContactNode : FilterNode {
        // The effect on who is touched, how many seconds it lasts after that, and the part of them where it
        // is; without one, it is at their body.
        Ref<Template> receiverParticle;
        float receiverDelayDestroy = 0;
        std::string receiverParticlePoint;
        // The same for the thing itself. Its point is also one of who is touched.
        Ref<Template> giverParticle;
        float giverDelayDestroy = 0;
        std::string giverParticlePoint;

        MORE_FIELDS(FilterNode, receiverParticle, receiverDelayDestroy, receiverParticlePoint, giverParticle,
                    giverDelayDestroy, giverParticlePoint)
    };
    // The first that matches counts.
    std::vector<ContactNode> contactNodeList;
    // A part of the thing that is seen while it is carried, and after how many seconds.
    Ref<SceneObject> draggingParticle;
    float draggingPlayDelay = 0;

    FIELDS(contactNodeList, draggingParticle, draggingPlayDelay)

    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

 private:
    const ContactNode* NodeFor(const SandboxSlot& receiver) const;

    RoutineHandle showing_;
    // Who was touched since it was picked up. Statistics hear of each once.
    std::vector<std::string> touched_;
};

}  // namespace game::Sandbox
