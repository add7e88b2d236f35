#include "game/characters/hair/hairdo.h"

#include <fmt/format.h>

#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/lasting_behaviour.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

using namespace Sandbox;

void Hairdo::TakeOffCurlers(const SandboxObject& person) {
    const SandboxSlot& curlers = *person.mainSlot()->object().Need<NpcTFMgr>().hairroll->Get<SandboxSlot>();
    if (curlers.objectCount() > 0) LastingBehaviour::CheckBehaviourWhenReplace(*curlers.objects().front());
}

void Hairdo::Change(const SandboxObject& person, int hairIndex, std::string_view sparkles, Vec2 at) {
    ClothDeployer& cloth = *DeployersGenerator::Of(person)->clothDeployer();
    cloth.ChangeHair(hairIndex, true);
    cloth.ChangeMultiHairColor(cloth.hairMatIndex(), false);
    SoundManager::PlaySound("Particle_DressUp", person.object().FindChild("Sounds"));
    const auto made = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/Common/Dress/{}.prefab", sparkles), person.object(), 999, 1.2f);
    if (made) made->worldPosition(at);
}

}  // namespace game::Characters
