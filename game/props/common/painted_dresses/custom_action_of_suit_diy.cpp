#include "game/props/common/painted_dresses/custom_action_of_suit_diy.h"

#include "game/characters/people/deployers_generator.h"
#include "game/characters/wear/suit_deployer.h"
#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(CustomActionOfSuitDiy, "CustomActionOfSuitDiy");

using Characters::DeployersGenerator;
using Characters::SuitDeployer;

static SuitDeployer* ClothOf(const Component& suit) {
    const DeployersGenerator* generator = DeployersGenerator::Of(suit.Need<SandboxObject>());
    return generator ? generator->Get<SuitDeployer>() : nullptr;
}

void CustomActionOfSuitDiy::Serialize() {
    if (const SuitDeployer* cloth = ClothOf(*this)) Remember(*this, cloth->SuitIndex());
}

void CustomActionOfSuitDiy::Deserialize() {
    if (const std::optional<int> dress = Recall<int>(*this)) Start(Show(*dress));
}

Routine CustomActionOfSuitDiy::Show(int dress) {
    while (!ClothOf(*this)) co_await NextFrame();
    ClothOf(*this)->SuitInit(dress, false);
}

}  // namespace game::Sandbox
