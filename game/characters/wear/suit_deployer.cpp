#include "game/characters/wear/suit_deployer.h"

#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/collider.h"
#include "game/characters/look/cloth_manager.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

DEPLOYER(SuitDeployer, "Suit", AtCreation);

SuitDeployer::SuitDeployer(DeployersGenerator& generator) : Deployer(generator) {
    if (generator.Wait4Init) return;
    const int own = Utilities::GetNumberIntFromString(generator.sandboxObject()->object().name());
    SuitInit(generator.SuitIndex == -1 ? own : generator.SuitIndex, false);
}

void SuitDeployer::SuitInit(int index, bool) {
    suitIndex_ = generator().SuitIndex = index;
    const SceneObject& drag = generator().object().NeedBelow("drag");
    const std::string path =
        fmt::format("{}Suit/Suit{}", ClothManager::dressUpRoot, ClothManager::NNN(index));
    drag.NeedPath("Sprite").Need<SpriteRenderer>().sprite = ClothManager::FindPicture(path);
    drag.NeedPath("SpriteS").Need<SpriteRenderer>().sprite = ClothManager::FindPicture(path + "_s");
    Sandbox::SandboxObject& thing = *generator().sandboxObject();
    thing.object().Need<Sandbox::BodyShape>().Fit();
    thing.RefreshMainSlotInitialData();
}

bool SuitDeployer::isOnModel() const {
    const SceneObject* items = generator().object().FindAbove("AllItems");
    const SceneObject* owner = items ? items->parent() : nullptr;
    const auto* thing = owner ? owner->Get<Sandbox::SandboxObject>() : nullptr;
    return thing && thing->variety == "Model";
}

void SuitDeployer::ColliderShowNHide(bool isPolyShow) {
    generator().object().Need<BoxCollider>().enabled(isPolyShow);
}

}  // namespace game::Characters
