#include "game/characters/people/deployers_generator.h"

#include <algorithm>
#include <utility>

#include "game/characters/face/animator_deployer.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

COMPONENT(DeployersGenerator, "Characters.DeployersGenerator");

std::vector<DeployersGenerator::Kind>& DeployersGenerator::kinds() {
    // Never destroyed: classes register before anything else runs.
    static auto& all = *new std::vector<Kind>;
    return all;
}

bool DeployersGenerator::Add(Kind kind) {
    kinds().push_back(kind);
    return true;
}

// --- Whose they are

DeployersGenerator* DeployersGenerator::Of(const Sandbox::SandboxObject& thing) {
    return thing.mainSlot() ? thing.mainSlot()->object().Get<DeployersGenerator>() : nullptr;
}

Sandbox::SandboxObject* DeployersGenerator::sandboxObject() const {
    return object().GetAbove<Sandbox::SandboxObject>();
}

bool DeployersGenerator::InList() const {
    Sandbox::SandboxObject* thing = sandboxObject();
    if (!thing || !thing->belongSlot) return false;
    const Sandbox::SandboxObject* root = thing->rootBelongObj();
    return root->variety == "SandboxScrollList" && thing->belongSlot->sandboxObject() == root;
}

std::string DeployersGenerator::outfitKey() const { return "Npc" + ClothManager::NNN(npcIndex); }

std::string DeployersGenerator::RoleAudio() const {
    const ClothDeployer* cloth = clothDeployer();
    return cloth && !InList() ? cloth->npcConfig().RoleAudio : "";
}

ClothDeployer* DeployersGenerator::clothDeployer() const { return Get<ClothDeployer>(); }
AnimatorDeployer* DeployersGenerator::animatorDeployer() const { return Get<AnimatorDeployer>(); }

// --- Making them

void DeployersGenerator::OnCreate() { Make(AtCreation); }

void DeployersGenerator::OnFirstFrame() {
    if (isInited_) return;
    const Sandbox::SandboxObject* thing = sandboxObject();
    if (thing && thing->variety == "Adult") {
        NpcInit();
    } else {
        Make(AtFirstFrame);
    }
    isInited_ = true;
}

void DeployersGenerator::Make(Moment moment) {
    const Sandbox::SandboxObject* thing = sandboxObject();
    std::string_view variety = thing ? std::string_view(thing->variety) : "";
    // Some of these are plain scenery.
    const SceneObject* parent = object().parent();
    if (!thing && parent && parent->name() == "Hairdressing") variety = "HairMachine";

    const auto kind = std::ranges::find(kinds(), variety, &Kind::variety);
    if (kind == kinds().end() || (thing && kind->moment != moment)) return;
    deployers_.push_back(kind->make(*this));
    deployers_.back()->Begin();
    isInited_ = true;
}

void DeployersGenerator::NpcInit() {
    const bool isNumbered = npcIndex > 0;
    if (!isNumbered)
        npcIndex = std::max(1, Utilities::GetNumberIntFromString(sandboxObject()->object().name()));
    DropAll();
    auto* cloth = new ClothDeployer(*this);
    deployers_ = {cloth, new AnimatorDeployer(*this)};

    const rows::DressOutfit& outfit = cloth->npcConfig();
    isAdult = outfit.Body == "adult";
    if (isNumbered) {
        SuitIndex = outfit.Suit;
        ShoesIndex = outfit.Shoes;
    }
    cloth->HideInList();
    for (Deployer* each : std::vector(deployers_)) each->Begin();
}

void DeployersGenerator::DropAll() {
    for (Deployer* each : std::exchange(deployers_, {})) Bury(*each);
}

void DeployersGenerator::OnDestroy() { DropAll(); }

// --- In and out of view

void DeployersGenerator::OnEnable() {
    ClothDeployer* cloth = clothDeployer();
    if (!cloth) return;
    if (animatorDeployer()->isAniInitCompleted()) {
        cloth->SetActiveInList();
        animatorDeployer()->ComeBack();
    } else {
        // It was switched off in the middle of its set-up.
        NpcInit();
    }
}

void DeployersGenerator::OnDisable() {
    ClothDeployer* cloth = clothDeployer();
    if (cloth && animatorDeployer()->isAniInitCompleted() && !leaving()) cloth->HideInList();
}

void DeployersGenerator::OnFrame() {
    // By index: what they do may make others.
    for (size_t i = 0; i < deployers_.size(); i++) deployers_[i]->OnUpdate();
}

}  // namespace game::Characters
