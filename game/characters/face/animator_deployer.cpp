#include "game/characters/face/animator_deployer.h"

#include <array>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/base/random.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/lipstick_color.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/foundation/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Characters {

namespace {

constexpr const char* skinShader = "PAVEN/URP/Lit/2D/Sprite-Lit-HSLpure2";

void ColorSkin(Material& material, Color color, float saturation) {
    if (material.shader() != skinShader) material.shader(skinShader);
    material.Set("_ResultColor", color);
    material.Set("_SaturationParm", saturation);
}

}  // namespace

// --- Set-up

void AnimatorDeployer::Begin() { generator().Start(InitAfterSpineChangeInit()); }

Routine AnimatorDeployer::InitAfterSpineChangeInit() {
    co_await Deployer::InitAfterSpineChangeInit();
    co_await Until([this] { return generator().clothDeployer()->isClothInitCompleted(); });
    DoFacialExpression("Default", {.playFxAni = true});
    co_await Init();
    generator().clothDeployer()->SetActiveInList();
    generator().Need<NpcManager>().DOPlayBreathing();
    isAniInitCompleted_ = true;
}

Routine AnimatorDeployer::Init() {
    const rows::DressOutfit& outfit = generator().clothDeployer()->npcConfig();
    ChangeLipsColor(outfit.Lipstick, false);
    if (const auto body = BodyConfigByte::Instance()->Tem(outfit.BodyColor)) {
        const std::vector<float> rgba = PAVEN::Extensions::ToFloatArray(body->skinColor, ',');
        ChangeSkinColor({rgba[0] / 255, rgba[1] / 255, rgba[2] / 255, rgba[3] / 255}, body->SaturationParm,
                        false);
    }
    co_return;
}

// --- The face

void AnimatorDeployer::DoFacialExpression(std::string_view fxString, const ExpressionArgs& args) {
    const bool passes = args.isSurpriseBoxCaused || args.isBadFoodCaused;
    if (!passes && fxString != "Sleeping") serializedFxKey_ = fxKey_ = fxString;
    ShowFace(fxString);
    if (args.canSerialize && !passes)
        Sandbox::SandboxObjectManager::SerializeObjectAndBehaviour(*generator().sandboxObject(), false,
                                                                   false);
}

void AnimatorDeployer::FxRevert() { ShowFace(fxKey_); }

void AnimatorDeployer::ShowFace(std::string_view fxKey) {
    const auto row = NpcEmojiByte::Instance()->Tem(fxKey);
    if (!row) return;
    isSleeping_ = fxKey == "Sleeping";
    const rows::DressOutfit& outfit = generator().clothDeployer()->npcConfig();
    const auto show = [&](std::string_view slot, const std::string& folder, const std::string& element,
                          int part) {
        if (element == "keep") return;
        const std::string path =
            fmt::format("Spines/Npc/images/face/{}{}/cloth{:03}_{}.dyn", folder, slot, part, element);
        spineChange().ChangeTexture(
            slot, element.empty() ? ClothManager::Alpha0() : ClothManager::FindPicture(path));
    };
    show("eyeballL", "eyes/", row->Element0, outfit.Eyes);
    show("eyeballR", "eyes/", row->Element1, outfit.Eyes);
    show("eyesocket", "eyes/", row->Element2, outfit.Eyes);
    show("eyebrow", "", row->Element3, outfit.Eyebrow);
    show("eyewhite", "eyes/", row->Element4, outfit.Eyes);
    show("mouthS", "mouth/", row->Element5, outfit.Mouth);
    show("mouthX", "mouth/", row->Element6, outfit.Mouth);
    show("tearsL", "", row->Element7, outfit.Eyes);
    show("tearsR", "", row->Element8, outfit.Eyes);
    show("nose", "", row->Element9, outfit.Nose);
}

// --- Colours

void AnimatorDeployer::ChangeSkinColor(Color skinColor, float saturationParm, bool canSerialize) {
    skinColor_ = skinColor;
    saturationParm_ = saturationParm;
    ColorSkin(spineChange().sourceMaterialInstance(), skinColor, saturationParm);
    if (Material* face = spineChange().TryGetMaterialBySlotName("face"))
        ColorSkin(*face, skinColor, saturationParm);
    if (canSerialize)
        Sandbox::SandboxObjectManager::SerializeObjectAndBehaviour(*generator().sandboxObject(), false,
                                                                   false);
}

void AnimatorDeployer::ChangeLipsColor(int LipstickIndex, bool canSerialize) {
    lipstickIndex_ = LipstickIndex;
    Material* lips = spineChange().TryGetMaterialBySlotName("mouthX");
    if (lips && LipstickIndex < 0) {
        ClothManager::ChangeColor(*lips, {}, 1);
    } else if (lips) {
        ClothManager::ChangeColor(*lips, LipstickColor::lipstickColors.at(LipstickIndex), 0);
    }
    if (canSerialize)
        Sandbox::SandboxObjectManager::SerializeObjectAndBehaviour(*generator().sandboxObject(), false,
                                                                   false);
}

// --- What the person does

void AnimatorDeployer::Eat() { DoFacialExpression("Eating"); }
void AnimatorDeployer::EnterDrink() { ShowFace("Eating"); }
void AnimatorDeployer::EndDrink() { FxRevert(); }
void AnimatorDeployer::AfterEatBadFood() { DoFacialExpression("Embarrassed", {.isBadFoodCaused = true}); }
void AnimatorDeployer::StartSleeping() { DoFacialExpression("Sleeping"); }
void AnimatorDeployer::OpenQuilt() { DoFacialExpression("Surprised", {.isSurpriseBoxCaused = true}); }
void AnimatorDeployer::CloseQuilt() { StartSleeping(); }

void AnimatorDeployer::DoRandomDance() {
    animator().SetInt(AnimatorHashIDs::bodyInt,
                      Random::Int(AnimStateEnum::Dance001, AnimStateEnum::Dance004 + 1));
}

Routine AnimatorDeployer::DoSurpriseBoxThing() {
    DoFacialExpression("Surprised", {.isSurpriseBoxCaused = true});
    co_await Seconds(2);
    FxRevert();
}

}  // namespace game::Characters
