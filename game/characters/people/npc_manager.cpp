#include "game/characters/people/npc_manager.h"

#include <optional>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/lipstick_color.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/color_text.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"

namespace game::Characters {

COMPONENT(NpcManager, "Characters.NpcManager");

using Sandbox::Extensions;

DeployersGenerator& NpcManager::generator() const { return Need<DeployersGenerator>(); }
Sandbox::SandboxObject& NpcManager::sandboxObject() const {
    return object().NeedAbove<Sandbox::SandboxObject>();
}

// Who is switched off goes on where they were.
void NpcManager::OnCreate() { Need<Animator>().keepState = true; }

void NpcManager::DOPlayBreathing() {
    breathTween_.Kill();
    object().localScale({1, 1});
    breathTween_ = ScaleTo(object(), Vec2(1.04f, 1.04f), 2).Ease(Ease::Linear).Loop(Endless, BackAndForth);
}

// --- What the sandbox asks

bool NpcManager::isAdult() const { return generator().isAdult; }

bool NpcManager::isReady() const {
    const AnimatorDeployer* animator = generator().animatorDeployer();
    return animator && animator->isAniInitCompleted();
}

void NpcManager::Landed() {
    Need<Animator>().SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::In);
    AudioManager::PlayVO(generator(), &sandboxObject().soundTransform());
}

void NpcManager::CameFromList() { generator().isFromList = true; }

void NpcManager::Mask(MaskMode interaction) {
    for (Renderer* renderer : object().GetAllBelow<Renderer>(Search::InactiveToo))
        renderer->mask = interaction;
}

// --- How they look, in the record. Files hold these keys

std::string NpcManager::KeyOf(std::string_view part) const {
    return object().name() + "_" + std::string(part);
}

void NpcManager::Serialize() {
    // Until then the record knows better.
    if (!isReady() || isToBeRestored_) return;
    const auto keep = [&](std::string_view part, Sandbox::ExtraValue value) {
        Extensions::UpdateExtraData(sandboxObject().objectSerializeInfo(), KeyOf(part), std::move(value));
    };
    const ClothDeployer& cloth = *generator().clothDeployer();
    keep("MermaidSerialization_IsMermaid", cloth.isMermaid);
    if (cloth.hairIndex() != 0) keep("ClothSerialization_Hairr", cloth.hairIndex());
    keep("ClothSerialization_HairMatt", cloth.hairMatIndex());

    const AnimatorDeployer& animator = *generator().animatorDeployer();
    keep("AnimatorSerialization_Lipstickk", animator.LipstickIndex());
    keep("AnimatorSerialization_SkinParmm", animator.saturationParm());
    if (animator.skinColor() != AnimatorDeployer::noSkinColor)
        keep("AnimatorSerialization_SkinColorr", TextOf(animator.skinColor()));
    keep("AnimatorSerialization_FxKeyy", animator.SerializedFxKey());
    keep("AnimatorSerialization_IsAultt", isAdult());
}

void NpcManager::Deserialize() {
    isToBeRestored_ = true;
    if (running()) Restart(restoring_, Restore());
}

void NpcManager::OnEnable() {
    Log("Restoring Animator state.");
    if (isToBeRestored_) Restart(restoring_, Restore());
}

void NpcManager::OnDisable() {
    if (const Ref<Controller>& moves = Need<Animator>().controller())
        Log("Saving Animator state: {}", moves->parameters.size());
}

Routine NpcManager::Restore() {
    co_await Until([this] { return isReady(); });
    isToBeRestored_ = false;
    const Sandbox::SandboxObjectDataT& record = sandboxObject().objectSerializeInfo();
    ClothDeployer& cloth = *generator().clothDeployer();
    AnimatorDeployer& animator = *generator().animatorDeployer();
    const rows::DressOutfit& outfit = cloth.npcConfig();

    const auto isMermaid = Extensions::GetExtraData<bool>(record, KeyOf("MermaidSerialization_IsMermaid"));
    if (isMermaid && *isMermaid != (outfit.Type == "mermaid")) sc.ChangeMermaid(!*isMermaid, false);
    // A potion may have taken them off.
    if (Need<NpcTFMgr>().shoes->Need<Sandbox::SandboxSlot>().objectCount() == 0) cloth.ChangeShoes(0);

    const auto style = Extensions::GetExtraData<int>(record, KeyOf("ClothSerialization_Hairr"));
    if (style && *style > 0 && *style <= ClothManager::lastHairStyle) cloth.ChangeHair(*style, false);
    if (const auto dye = Extensions::GetExtraData<int>(record, KeyOf("ClothSerialization_HairMatt")))
        cloth.ChangeMultiHairColor(*dye, false);

    const auto lipstick = Extensions::GetExtraData<int>(record, KeyOf("AnimatorSerialization_Lipstickk"));
    if (lipstick && *lipstick >= -1 && *lipstick < std::ssize(LipstickColor::lipstickColors))
        animator.ChangeLipsColor(*lipstick, false);
    if (const auto face =
            Extensions::GetExtraData<std::string>(record, KeyOf("AnimatorSerialization_FxKeyy")))
        animator.DoFacialExpression(*face);
    const auto saturation = Extensions::GetExtraData<float>(record, KeyOf("AnimatorSerialization_SkinParmm"));
    const auto skin =
        Extensions::GetExtraData<std::string>(record, KeyOf("AnimatorSerialization_SkinColorr"));
    if (const auto color = ColorOf(skin.value_or("")); color && saturation)
        animator.ChangeSkinColor(*color, *saturation, false);
    const auto adult = Extensions::GetExtraData<bool>(record, KeyOf("AnimatorSerialization_IsAultt"));
    if (adult && *adult != (outfit.Body == "adult")) sc.ChangeAdult(*adult, false);
}

}  // namespace game::Characters
