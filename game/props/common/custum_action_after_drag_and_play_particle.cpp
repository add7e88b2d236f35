#include "game/props/common/custum_action_after_drag_and_play_particle.h"

#include <algorithm>

#include "game/sandbox/objects/interfaces.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragAndPlayParticle, "CustumActionAfterDragAndPlayParticle");

void CustumActionAfterDragAndPlayParticle::OnFirstFrame() {
    if (dragParticleRoot && !dragParticleRoot->Get<SortingGroup>())
        dragParticleRoot->Add<SortingGroup>()->order(100);
}

// --- Carried

void CustumActionAfterDragAndPlayParticle::StartCustomActionDrag(SandboxSlot&, SandboxObject&,
                                                                 SandboxBehaviour&) {
    if (!dragParticleRoot) return;
    Restart(showing_, ShowEffectLater(dragParticleRoot, delayTime));
    if (!dragSoundEventName.empty()) SoundManager::PlaySound(dragSoundEventName, soundsTF.get());
}

void CustumActionAfterDragAndPlayParticle::EndCustomActionDrag(SandboxSlot&, SandboxObject&,
                                                               SandboxBehaviour&) {
    if (!dragParticleRoot) return;
    showing_.Stop();
    HideEffect(dragParticleRoot.get());
    if (!dragStopSoundEventName.empty()) SoundManager::PlaySound(dragStopSoundEventName, soundsTF.get());
}

// --- Touching somebody

bool CustumActionAfterDragAndPlayParticle::Matches(const SandboxSlot& receiver) const {
    return std::ranges::any_of(filterList, [&](const FilterNode& node) { return node.Matches(receiver); });
}

void CustumActionAfterDragAndPlayParticle::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                                    SandboxBehaviour&) {
    if (!Matches(receiver)) return;
    SceneObject& who = receiver.sandboxObject()->object();
    // The effect has the name of who is touched.
    if (who.FindChild(who.name())) {
        if (receiverDelayDestroy <= 0) return;
        EndEffect(who, who.name(), 0);
    }
    if (particleOnReceiver) {
        const SceneObject* point = who.FindBelow(particleNodeNameOnReceiver);
        PlayEffect(*particleOnReceiver, who, who.name(),
                   point ? std::optional(Vec2(point->worldPosition())) : std::nullopt);
    }
    ShowEffect(particleOnGiver.get());
}

void CustumActionAfterDragAndPlayParticle::EndCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                                  SandboxBehaviour&) {
    if (!Matches(receiver)) return;
    const SceneObject& who = receiver.sandboxObject()->object();
    EndEffect(who, who.name(), receiverDelayDestroy);
    HideEffect(particleOnGiver.get());
}

}  // namespace game::Sandbox
