#include "game/characters/wear/dress_up_deployer.h"

#include "engine/base/log.h"
#include "engine/drawing/drawn_behind.h"
#include "engine/motion/tween.h"
#include "game/characters/look/cloth_manager.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

DEPLOYER(WingsDeployer, "Wings", AtCreation);
DEPLOYER(FaceWearDeployer, "FaceWear", AtCreation);
DEPLOYER(FacePaintingDeployer, "FacePainting", AtCreation);
DEPLOYER(HeadWearDeployer, "HeadWear", AtCreation);
DEPLOYER(MaskDeployer, "FaciaMask", AtCreation);
using EyesMaskDeployer = MaskDeployer;
DEPLOYER(EyesMaskDeployer, "EyesMask", AtCreation);

DressUpDeployer::DressUpDeployer(DeployersGenerator& generator, int order) : Deployer(generator) {
    Show("sprite", "", order);
    Fit();
}

const std::string& DressUpDeployer::name() const { return generator().sandboxObject()->object().name(); }

SceneObject& DressUpDeployer::Below(std::string_view name) const {
    return generator().object().NeedBelow(name);
}

bool DressUpDeployer::Show(std::string_view object, std::string_view suffix, int order) {
    const std::string& variety = generator().sandboxObject()->variety;
    auto& renderer = Below(object).Need<SpriteRenderer>();
    renderer.order(order);
    renderer.sprite = ClothManager::FindPicture(
        fmt::format("{}{}/{}{}", ClothManager::dressUpRoot, variety, name(), suffix));
    return bool(renderer.sprite);
}

void DressUpDeployer::Fit() {
    Sandbox::SandboxObject& thing = *generator().sandboxObject();
    thing.object().Need<Sandbox::BodyShape>().Fit();
    thing.RefreshMainSlotInitialData();
}

Vec2 DressUpDeployer::PivotOffset() const {
    return generator().sandboxObject()->object().Need<Sandbox::BodyShape>().shift() - generator().extraOffset;
}

void DressUpDeployer::Wear(bool worn, float seconds) {
    SceneObject& parts = Below("Parts");
    const Vec2 to = worn ? -PivotOffset() : Vec2(0, 0);
    generator().sandboxObject()->object().Need<Sandbox::BodyShape>().FeelAt(to);
    KillTweens(parts);
    if (seconds > 0) {
        MoveTo(parts, to, seconds);
    } else {
        parts.localPosition(to);
    }
}

WingsDeployer::WingsDeployer(DeployersGenerator& generator)
    : DressUpDeployer(generator, ClothManager::hairHSort + 1) {}

void WingsDeployer::OnUpdate() {
    const Sandbox::SandboxSlot* back = generator().sandboxObject()->belongSlot.get();
    const DeployersGenerator* wearer = back ? DeployersGenerator::Of(*back->sandboxObject()) : nullptr;
    if (wearer) back->object().GetOrAdd<DrawnBehind>()->enabled(wearer->InList());
}

FaceWearDeployer::FaceWearDeployer(DeployersGenerator& generator)
    : DressUpDeployer(generator, ClothManager::hairQSort + 2) {}
FacePaintingDeployer::FacePaintingDeployer(DeployersGenerator& generator)
    : DressUpDeployer(generator, ClothManager::hairQSort + 2) {}

HeadWearDeployer::HeadWearDeployer(DeployersGenerator& generator) : DressUpDeployer(generator) {
    const bool hasUpper = Show("HeadWear_upper", "", ClothManager::headWearUpperSort);
    const bool hasLower = Show("HeadWear_lower", "_s", ClothManager::headWearLowerSort);
    if (!hasUpper && !hasLower) {
        LogError("HeadWear {}_s no dynamicTexture loaded, pls check HeadWear dynamicTexture load path.",
                 name());
    }
    Fit();
    // The other one lies behind the face that looks out.
    generator.sandboxObject()->object().Need<Sandbox::BodyShape>().felt =
        Below(hasUpper ? "HeadWear_upper" : "HeadWear_lower").Need<SpriteRenderer>();
    Wear(false, 0);
}

}  // namespace game::Characters
