/*
 * Finds the person whose head a tool touches and gives them a skin, with particles, a sound and
 * tracking. The callers choose the skin between HeadOf and PaintSkin. PaintSkin checks nothing
 * itself, so it needs a ready person, as HeadOf returns.
 */
#include "game/props/magic_room/paint_skin.h"

#include <fmt/format.h>

#include "game/characters/face/animator_deployer.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

using namespace Characters;

Ref<SceneObject> PlayPar(std::string_view name, SceneObject& parent, float seconds) {
    return Function::PlayParticleOnSandObject(fmt::format("Particles/Prefabs/P007Magic/P007_{}.prefab", name),
                                              parent, 999, seconds);
}

const DeployersGenerator* HeadOf(const SandboxSlot& receiver) {
    // The slot must belong to a sandbox object, since this is read before the slot's name is
    // looked at.
    const SandboxObject& owner = *receiver.sandboxObject();
    // Readiness comes last because an owner that is no person has nobody to ask.
    const bool isHead =
        receiver.object().name() == "ParticleHair" && owner.person() && owner.person()->isReady();
    return isHead ? DeployersGenerator::Of(owner) : nullptr;
}

void PaintSkin(const DeployersGenerator& person, const Skin& skin, const SandboxObject& tool,
               const SceneObject& soundsTF) {
    TrackInteract(tool, person.sandboxObject()->path);
    PlayPar("ChangeSkinColor", *person.Need<NpcTFMgr>().beChildPar);
    SoundManager::PlaySound("P007Magic_Change", &soundsTF);
    person.animatorDeployer()->ChangeSkinColor(skin.color, skin.saturation, true);
}

}  // namespace game::Sandbox
