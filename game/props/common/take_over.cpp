/*
 * Frees things from what holds or moves them. TakeOver does so for one thing; TakeAllOut does it
 * for those in a holder's slots, then restores their angle and size and sends them off from the
 * holder's place.
 */
#include "game/props/common/take_over.h"

#include "game/sandbox/behaviours/sandbox_behaviour_pack.h"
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

void TakeAllOut(const SandboxObject& holder) {
    const Vec2 from = holder.object().worldPosition();
    for (const SandboxSlot* slot : holder.slots())
        for (SandboxObject* held : slot->objects()) {
            // Fetched before TakeOver, which may end it, because it is still needed to send the
            // thing on. Without a behaviour, or with a pack, the thing stays.
            const Ref<SandboxBehaviour> way = held->currentBehaviour;
            if (!way || dynamic_cast<SandboxBehaviourPack*>(way.get())) continue;
            TakeOver(*held);
            held->localEulerAngles(held->initialLocalEulerAngles());
            held->localScale(held->initialLocalScale());
            way->GiverCastBehaviourOrFall(from);
        }
}

}  // namespace game::Sandbox
