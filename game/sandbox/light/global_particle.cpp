#include "game/sandbox/light/global_particle.h"

#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(GlobalParticle, "Sandbox.GlobalParticle");

void GlobalParticle::PlayParticle(const std::string& path) {
    StopParticle();
    SceneObject& main = Need<SandboxObject>().mainSlot()->object();
    _lastParticleObject = Function::PlayParticleOnSandObject(path, main, 100, 0, false);
    _playingParticlePath = path;
}

void GlobalParticle::StopParticle() {
    if (_lastParticleObject) Destroy(_lastParticleObject.get());
    _playingParticlePath.clear();
}

}  // namespace game::Sandbox
