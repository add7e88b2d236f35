/*
 * Starts a particle effect when its object is enabled and, unless the effect ends by itself,
 * clears it away on disabling. The effect hangs below parTF when it is to follow, otherwise below
 * the world at the place of the sandbox object above.
 */
#include "game/props/common/play_particle_on_enable.h"

#include <utility>

#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

COMPONENT(PlayParticleOnEnable, "PlayParticleOnEnable");

void PlayParticleOnEnable::OnEnable() {
    // The exchange uses up defaultEnable: if it was set, the first call returns here and the next
    // one plays.
    if (!dontCareDefaultEnable && std::exchange(defaultEnable, false)) return;
    SceneObject* parent = isFollowed ? parTF.get() : &SandboxWorld::instance()->object();
    if (particlePath.empty() || !parent) return;
    const auto played = Function::PlayParticleOnSandObject(particlePath, *parent, sortGroup, 0, autoKill);
    if (!played) return;
    if (isFollowed) {
        played->localPosition(Vec2(0, 0));
    } else {
        played->worldPosition(Vec2(object().NeedAbove<SandboxObject>().object().worldPosition()));
    }
}

void PlayParticleOnEnable::OnDisable() {
    if (autoKill || !parTF) return;
    // All children of parTF go, whoever put them there, so nothing lasting may hang below it.
    for (SceneObject* played : parTF->children()) Destroy(played);
}

}  // namespace game::Sandbox
