#include "game/characters/wear/shoes_deployer.h"

#include <fmt/format.h>

#include "engine/drawing/sprite_renderer.h"
#include "game/characters/look/cloth_manager.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

DEPLOYER(ShoesDeployer, "Shoes", AtCreation);

ShoesDeployer::ShoesDeployer(DeployersGenerator& generator) : Deployer(generator) {
    Sandbox::SandboxObject& thing = *generator.sandboxObject();
    // One that is called just "Shoes" looks as its template says.
    shoesIndex_ = Utilities::GetNumberIntFromString(thing.object().name());
    if (shoesIndex_ == 0) return;
    const SceneObject& drag = generator.object().NeedBelow("drag");
    for (const std::string_view part : {"L", "LH", "LC", "R", "RH", "RC"}) {
        const SceneObject* shown = drag.FindChild(part);
        if (!shown) continue;
        auto& renderer = shown->Need<SpriteRenderer>();
        if (!renderer.sprite)
            renderer.sprite = ClothManager::FindPicture(fmt::format("{}shoes/shoe{}/cloth{}_shoe{}",
                                                                    ClothManager::partsRoot, part,
                                                                    ClothManager::NNN(shoesIndex_), part));
    }
    thing.object().Need<Sandbox::BodyShape>().Fit();
    thing.RefreshMainSlotInitialData();
}

}  // namespace game::Characters
