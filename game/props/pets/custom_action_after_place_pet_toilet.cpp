#include "game/props/pets/custom_action_after_place_pet_toilet.h"

#include <algorithm>

#include "engine/base/random.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlacePetToilet, "CustomActionAfterPlacePetToilet");

Vec2 CustomActionAfterPlacePetToilet::GetRandomShitPos(Vec2 objPos) const {
    const auto between = [](float a, float b) { return Random::Float(std::min(a, b), std::max(a, b)); };
    return {between(shitTsLeft->worldPosition().x, shitTsRight->worldPosition().x),
            between(shitTsDown->worldPosition().y, objPos.y)};
}

void CustomActionAfterPlacePetToilet::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                                  SandboxBehaviour& behaviour) {
    for (auto* guest : giver.object().GetAll<ICustomActionShit>())
        guest->StartCustomActionShit(receiver, giver, behaviour);
}

void CustomActionAfterPlacePetToilet::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                                SandboxBehaviour& behaviour) {
    for (auto* guest : giver.object().GetAll<ICustomActionShit>())
        guest->EndCustomActionShit(receiver, giver, behaviour);
}

}  // namespace game::Sandbox
