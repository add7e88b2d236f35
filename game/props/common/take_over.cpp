#include "game/props/common/take_over.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

void TakeOver(SandboxObject& giver) {
    if (SandboxSlot* slot = giver.belongSlot.get())
        slot->RemoveObject(giver, &SandboxWorld::instance()->object());
    const Ref<SandboxBehaviour> way = giver.currentBehaviour;
    if (way && way->complete() && way->status() != BehaviourStatus::Ended) way->End();
    giver.fall.Kill();
    giver.destination.reset();
}

}  // namespace game::Sandbox
