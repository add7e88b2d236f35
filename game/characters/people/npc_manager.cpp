#include "game/characters/people/npc_manager.h"

#include "engine/animation/animator.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

COMPONENT(NpcManager, "Characters.NpcManager");

DeployersGenerator& NpcManager::generator() const { return *object().Get<DeployersGenerator>(); }
Sandbox::SandboxSlot& NpcManager::slot() const { return *object().Get<Sandbox::SandboxSlot>(); }
Sandbox::SandboxObject& NpcManager::sandboxObject() const {
    return *object().GetAbove<Sandbox::SandboxObject>();
}

void NpcManager::OnCreate() {
    // Who goes on where they were needs to remember nothing.
    object().Get<Animator>()->keepState = true;
}

void NpcManager::DOPlayBreathing() {
    breathTween_.Kill();
    object().localScale({1, 1});
    breathTween_ = ScaleTo(object(), Vec2(1.04f, 1.04f), 2).Ease(Ease::Linear).Loop(Endless, BackAndForth);
}

void NpcManager::OnDestroy() { sandboxObject().StopRoutines(); }

// --- What the sandbox asks

bool NpcManager::isAdult() const { return generator().isAdult; }

bool NpcManager::isReady() const {
    const AnimatorDeployer* animator = generator().animatorDeployer();
    return animator && animator->isAniInitCompleted();
}

void NpcManager::Landed() { object().Get<Animator>()->SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::In); }

void NpcManager::CameFromList() { generator().isFromList = true; }

void NpcManager::Mask(MaskMode interaction) {
    for (Renderer* renderer : object().GetAllBelow<Renderer>(Search::InactiveToo))
        renderer->mask = interaction;
}

void NpcManager::Serialize() {}
void NpcManager::Deserialize() {}

}  // namespace game::Characters
