#include "game/sandbox/behaviours/sandbox_behaviour_empty.h"

#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourEmpty);

void SandboxBehaviourEmpty::OnStart(const BehaviourArgs*) {
    hop_.Kill();
    SandboxObject& thing = giver();
    if (SandboxSlot* slot = thing.belongSlot.get())
        slot->RemoveObject(thing, &SandboxWorld::instance()->object());
    thing.order(OrderAtHeight(thing.localPosition().y));
    SandboxObjectManager::SerializeObjectAndBehaviour(thing, true, false);
    hop_ = SandboxObjectTween::DoLocalPunch(thing, {0, 0.2f}, 0.25f, 5, 1).Owner(*this);
}

}  // namespace game::Sandbox
