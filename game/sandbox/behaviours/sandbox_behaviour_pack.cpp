#include "game/sandbox/behaviours/sandbox_behaviour_pack.h"

#include "engine/base/log.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourPack);

bool SandboxBehaviourPack::Filt() const {
    if (!receiver().isMain) LogError("Receiver not is main lot");
    return receiver().isMain;
}

void SandboxBehaviourPack::OnStart(const BehaviourArgs*) {
    Deserialize();
    Serialize();
}

void SandboxBehaviourPack::OnEnd() {
    if (!complete()) return;
    receiver().RemoveObject(giver(), &SandboxWorld::instance()->object());
    giver().object().active(true);
}

void SandboxBehaviourPack::Deserialize() {
    receiver().AddObject(giver());
    giver().localPosition({0, 0});
    giver().object().active(false);
}

}  // namespace game::Sandbox
