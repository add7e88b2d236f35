#include "game/props/bedroom/opened_quilt.h"

#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"

namespace game::Sandbox {

COMPONENT(OpenedQuilt, "OpenedQuilt");

template <class Call>
void OpenedQuilt::EachSleeper(Call call) const {
    for (const auto& place : {humanContainer, humanContainer2, humanContainer3}) {
        if (!place) continue;
        for (const SandboxObject* sleeper : place->objects()) {
            const auto* look = Characters::DeployersGenerator::Of(*sleeper);
            if (look && look->animatorDeployer()) call(*look->animatorDeployer());
        }
    }
}

void OpenedQuilt::OpenQuilt() {
    EachSleeper([](Characters::AnimatorDeployer& face) { face.OpenQuilt(); });
}
void OpenedQuilt::CloseQuilt() {
    EachSleeper([](Characters::AnimatorDeployer& face) { face.CloseQuilt(); });
}

}  // namespace game::Sandbox
