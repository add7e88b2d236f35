#include "game/characters/face/animator_deployer.h"

#include <algorithm>
#include <utility>

#include <fmt/format.h>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/animator_manager.h"
#include "game/characters/face/lipstick_color.h"
#include "game/characters/face/skin.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/characters/ragdoll/free_skeletons_ragdoll_npc_2d.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

using M = AnimatorManager;

namespace {

constexpr const char* skinShader = "PAVEN/URP/Lit/2D/Sprite-Lit-HSLpure2";
constexpr std::string_view fxRoot = "Spines/Npc/images/face/";
// In seconds.
constexpr float blinkTime = 0.05f, eatingTime = 3, badFoodTime = 3, quiltTime = 3, surpriseTime = 5,
                idleTime = 10;

void ColorSkin(Material& material, Color color, float saturation) {
    if (material.shader() != skinShader) material.shader(skinShader);
    material.Set("_ResultColor", color);
    material.Set("_SaturationParm", saturation);
}

// The sparks that come with an expression; empty for those without.
std::string_view SparksOf(std::string_view key) {
    if (key == M::Default) return "EmojiDefault";
    if (key == M::Angry) return "EmojiAnger";
    if (key == M::Surprised) return "EmojiSups";
    if (key == M::Laughing) return "EmojiHappy";
    if (key == M::Crying) return "EmojiSad";
    if (key == M::Impish) return "EmojiFunny";
    if (key == M::Embarrassed) return "EmojiEmbas";
    return {};
}

// Null when there is none, which is logged.
NpcEmojiByte::RowRef FindFace(std::string_view key) {
    auto row = NpcEmojiByte::Instance()->Tem(key);
    if (!row) LogError("NpcEmoji has no row \"{}\"", key);
    return row;
}

// Blinks and bites never stay.
bool IsFleeting(std::string_view key) {
    return key == M::Sleeping || key == M::EyesClosed || key == M::Eating;
}

}  // namespace

// --- Set-up

AnimatorDeployer::AnimatorDeployer(DeployersGenerator& generator) : Deployer(generator) {
    if (const auto manager = M::Instance())
        manager->emojiAniOffAction.Add(this, [this] { animator().SetInt(AnimatorHashIDs::mouthInt, 0); });
}

AnimatorDeployer::~AnimatorDeployer() = default;

void AnimatorDeployer::Begin() { generator().Start(InitAfterSpineChangeInit()); }

Routine AnimatorDeployer::InitAfterSpineChangeInit() {
    co_await Deployer::InitAfterSpineChangeInit();
    co_await Until([this] { return generator().clothDeployer()->isClothInitCompleted(); });
    if (const SceneObject* nose = generator().object().FindBelow("nose"))
        noseStartPos_ = nose->localPosition();
    DoFacialExpression(M::Default, {.playFxAni = true});
    co_await Init();
    generator().clothDeployer()->SetActiveInList();
    generator().Need<NpcManager>().DOPlayBreathing();
    isAniInitCompleted_ = true;
}

Routine AnimatorDeployer::Init() {
    const rows::DressOutfit& outfit = generator().clothDeployer()->npcConfig();
    ChangeLipsColor(outfit.Lipstick, false);
    if (Material* brows = spineChange().TryGetMaterialBySlotName("eyebrow"))
        ClothManager::ChangeColor(*brows, outfit.EyebrowColor, 0);
    if (const auto skin = SkinOf(outfit.BodyColor)) ChangeSkinColor(skin->color, skin->saturation, false);
    co_return;
}

void AnimatorDeployer::Save() const { generator().sandboxObject()->Save(); }

// --- The face

void AnimatorDeployer::DoFacialExpression(std::string_view fxString, const ExpressionArgs& args) {
    // Nobody could come back from, or to, a face that there is not.
    if (!FindFace(fxString)) return;
    const std::string key(fxString);  // it may be one of those that change here
    const bool passes = args.isSurpriseBoxCaused || args.isBadFoodCaused;
    if (!args.isSurpriseBoxCaused) surpriseCor.Stop();
    if (!args.isBadFoodCaused) badFood_.Stop();
    if (!args.isSurpriseBoxCaused) quilt_.Stop();
    if (key != M::Eating && std::exchange(isEating_, false)) eating_.Stop();

    standbyTime = 0;
    if (!IsFleeting(fxKey_) && !isPassing_) revertFxKey_ = fxKey_;
    isPassing_ = passes;
    fxKey_ = key;
    if (!passes && M::IndexOf(M::fxListKeys, key) >= 0) serializedFxKey_ = key;

    ChangeFacialExpression(key);
    ChangeFxAni(key, args.playPartical && !args.isWakeUp);
    if (args.playFxAni) PlayFxAni(key);
    if (args.canSerialize && !passes) Save();
}

void AnimatorDeployer::FxRevert() {
    quilt_.Stop();
    // The child may have given them another one since.
    if (IsFleeting(fxKey_) || isPassing_) fxKey_ = revertFxKey_;
    isPassing_ = false;
    ChangeFacialExpression(fxKey_);
    ChangeFxAni(fxKey_, false);
}

void AnimatorDeployer::LastFxRevert() {
    if (curFx_ != M::Sleeping) FxRevert();
}

void AnimatorDeployer::ComeBack() {
    if (std::exchange(isEating_, false) || isPassing_) return FxRevert();
    // They may have left in the middle of a blink.
    const std::string key = curFx_;
    if (!hasDrinkingMouth_) ChangeFacialExpression(key);
}

void AnimatorDeployer::ChangeFacialExpression(std::string_view key) {
    const auto row = FindFace(key);
    if (!row) return;
    if (key != M::EyesClosed) {
        blinking_.Stop();
        curFx_ = key;
        const bool sleeps = key == M::Sleeping;
        if (sleeps != isSleeping_) ShowSleepMarker(sleeps);
        isSleeping_ = sleeps;
        hasDrinkingMouth_ = false;
        if (key != M::Eating) TintFace(key);
    }

    const rows::DressOutfit& outfit = generator().clothDeployer()->npcConfig();
    const auto show = [&](std::string_view slot, std::string_view folder, const std::string& element,
                          int part) {
        if (element == "keep") return;
        spineChange().ChangeTexture(
            slot, element.empty() ? ClothManager::Alpha0()
                                  : ClothManager::FindPicture(fmt::format("{}{}{}/cloth{:03}_{}.dyn", fxRoot,
                                                                          folder, slot, part, element)));
    };
    show("eyeballL", "eyes/", row->Element0, outfit.Eyes);
    show("eyeballR", "eyes/", row->Element1, outfit.Eyes);
    show("eyesocket", "eyes/", row->Element2, outfit.Lids ? outfit.Lids : outfit.Eyes);
    show("eyebrow", "", row->Element3, outfit.Eyebrow);
    show("eyewhite", "eyes/", row->Element4, outfit.Eyes);
    show("mouthS", "mouth/", row->Element5, outfit.Mouth);
    show("mouthX", "mouth/", row->Element6, outfit.Mouth);
    show("tearsL", "", row->Element7, outfit.Eyes);
    show("tearsR", "", row->Element8, outfit.Eyes);
    show("nose", "", row->Element9, outfit.Nose);
    if (row->Element9 != "keep") MoveNose(row->Element10 == "true");
}

void AnimatorDeployer::ChangeFxAni(std::string_view key, bool playPartical) {
    const auto manager = M::Instance();
    if (key != M::EyesClosed && manager && !manager->isEmojiAnimationOff)
        animator().SetInt(AnimatorHashIDs::mouthInt, M::IndexOf(M::fxKeys, key));
    animator().SetBool(AnimatorHashIDs::eyesMiniBool, key == M::Embarrassed);

    const std::string_view sparks = SparksOf(key);
    if (!playPartical || sparks.empty()) return;
    SceneObject& person = generator().sandboxObject()->object();
    const auto made = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/Common/Npc/{}.prefab", sparks), person, 999);
    const SceneObject* place = person.FindPath("AllItems/ItemsOnFace/Offset/Items/PosFaceParticle");
    if (made && place) made->worldPosition(Vec2(place->worldPosition()));
}

void AnimatorDeployer::PlayFxAni(std::string_view key) {
    constexpr int mouthLayer = 1;
    const int index = M::IndexOf(M::fxListKeys, key);
    if (index >= 0 && key != M::Default) animator().Play(fmt::format("aniEmoji{:03}", index + 1), mouthLayer);
}

void AnimatorDeployer::MoveNose(bool moveUp) {
    if (SceneObject* nose = generator().object().FindBelow("nose"))
        nose->localPosition(noseStartPos_ + Vec2(0, moveUp ? 0.03f : 0));
}

void AnimatorDeployer::TintFace(std::string_view key) {
    Material* face = spineChange().TryGetMaterialBySlotName("face");
    if (!face) return;
    const bool isAngry = key == M::Angry, isAshamed = key == M::Embarrassed;
    face->Set("_MixColor", isAngry     ? Color{1, 0.18431373f, 0.18431373f, 0}
                           : isAshamed ? Color{0.34509805f, 0.8235294f, 0.68235296f, 0}
                                       : Color{0, 0, 0, 1});
    face->Set("_OffsetY", isAngry || isAshamed ? 0.26f : 1.0f);
}

void AnimatorDeployer::DoBlink() {
    const bool hasClosedEyes =
        curFx_ == M::Laughing || curFx_ == M::Sleeping || curFx_ == M::Impish || curFx_ == M::EyesClosed;
    if (!drinking_.running() && !hasDrinkingMouth_ && !hasClosedEyes && generator().object().activeInScene())
        generator().Restart(blinking_, Blink());
}

Routine AnimatorDeployer::Blink() {
    ChangeFacialExpression(M::EyesClosed);
    co_await Seconds(blinkTime);
    const std::string key = curFx_;
    blinking_ = {};
    ChangeFacialExpression(key);
}

// --- Colours

void AnimatorDeployer::ChangeSkinColor(Color skinColor, float saturationParm, bool canSerialize) {
    skinColor_ = skinColor;
    saturationParm_ = saturationParm;
    ColorSkin(spineChange().sourceMaterialInstance(), skinColor, saturationParm);
    if (Material* face = spineChange().TryGetMaterialBySlotName("face"))
        ColorSkin(*face, skinColor, saturationParm);
    if (canSerialize) Save();
}

void AnimatorDeployer::ChangeLipsColor(int LipstickIndex, bool canSerialize) {
    const auto& colors = LipstickColor::lipstickColors;
    if (LipstickIndex >= static_cast<int>(colors.size())) return;
    lipstickIndex_ = std::max(LipstickIndex, -1);
    Material* lips = spineChange().TryGetMaterialBySlotName("mouthX");
    if (lips && lipstickIndex_ < 0) {
        ClothManager::ChangeColor(*lips, {}, 1);
    } else if (lips) {
        ClothManager::ChangeColor(*lips, colors[lipstickIndex_], 0);
    }
    if (canSerialize) Save();
}

// --- Food and drink

void AnimatorDeployer::Eat(std::string sound) {
    DoFacialExpression(M::Eating, {.playPartical = true, .canSerialize = true, .playFxAni = true});
    isEating_ = true;
    generator().Restart(eating_, EatUp(std::move(sound)));
}

Routine AnimatorDeployer::EatUp(std::string sound) {
    SoundManager::PlaySound(sound, generator().soundsTF.get());
    co_await Seconds(eatingTime);
    isEating_ = false;
    DoFacialExpression(revertFxKey_, {.canSerialize = true, .playFxAni = true});
}

void AnimatorDeployer::EnterDrink() { generator().Restart(drinking_, Drink()); }

Routine AnimatorDeployer::Drink() {
    co_await Until([this] { return !blinking_.running(); });
    // Who is surprised keeps the mouth open.
    if (curFx_ == M::Surprised) co_return;
    co_await NextFrame();
    ShowMouth("d_mouthS", "d_mouthX");
    hasDrinkingMouth_ = true;
}

void AnimatorDeployer::EndDrink() {
    drinking_.Stop();
    if (!std::exchange(hasDrinkingMouth_, false)) return;
    if (const auto row = NpcEmojiByte::Instance()->Tem(curFx_)) ShowMouth(row->Element5, row->Element6);
}

void AnimatorDeployer::ShowMouth(std::string_view upper, std::string_view lower) {
    const int part = generator().clothDeployer()->npcConfig().Mouth;
    const auto show = [&](std::string_view slot, std::string_view element) {
        spineChange().ChangeTexture(slot, ClothManager::FindPicture(fmt::format(
                                              "{}mouth/{}/cloth{:03}_{}.dyn", fxRoot, slot, part, element)));
    };
    show("mouthS", upper);
    show("mouthX", lower);
    ChangeLipsColor(lipstickIndex_, false);
}

void AnimatorDeployer::AfterEatBadFood() {
    blinking_.Stop();
    generator().sandboxObject()->Restart(badFood_, SufferFromBadFood());
}

Routine AnimatorDeployer::SufferFromBadFood() {
    DoFacialExpression(M::Embarrassed, {.playPartical = true, .isBadFoodCaused = true, .playFxAni = true});
    SoundManager::PlaySound("P004Garden_BadFood", generator().soundsTF.get());
    co_await Seconds(badFoodTime);
    LastFxRevert();
}

// --- Sleep

void AnimatorDeployer::StartSleeping() {
    DoFacialExpression(M::Sleeping, {.playPartical = true, .canSerialize = true, .playFxAni = true});
}

void AnimatorDeployer::ShowSleepMarker(bool shown) const {
    if (SceneObject* marker = generator().sandboxObject()->object().FindBelow("NpcSleep"))
        marker->active(shown);
}

void AnimatorDeployer::OpenQuilt() { generator().sandboxObject()->Restart(quilt_, WakeForAMoment()); }

Routine AnimatorDeployer::WakeForAMoment() {
    DoFacialExpression(M::Surprised, {.playPartical = true, .isSurpriseBoxCaused = true, .playFxAni = true});
    SoundManager::PlaySound("Common_Take", generator().soundsTF.get());
    OnStandby = false;
    co_await Seconds(quiltTime);
    CloseQuilt();
}

void AnimatorDeployer::CloseQuilt() {
    quilt_.Stop();
    StartSleeping();
    OnStandby = false;
}

// --- Surprises and shows

Routine AnimatorDeployer::DoSurpriseBoxThing() {
    DoFacialExpression(M::Surprised, {.playPartical = true, .isSurpriseBoxCaused = true, .playFxAni = true});
    SoundManager::PlaySound("Common_Take", generator().soundsTF.get());
    co_await Seconds(surpriseTime);
    LastFxRevert();
}

void AnimatorDeployer::DoRandomDance() {
    animator().SetInt(AnimatorHashIDs::bodyInt,
                      Random::Int(AnimStateEnum::Dance001, AnimStateEnum::Dance004 + 1));
}

void AnimatorDeployer::IKFall(float delay) { ReachWithBothHands(1, 0.6f, delay); }
void AnimatorDeployer::IKRevert(float delay) { ReachWithBothHands(0, 0.3f, delay); }

void AnimatorDeployer::ReachWithBothHands(float endValue, float dur, float delay) const {
    for (FreeSkeletonsRagdollNpc2D* arm : generator().object().GetAll<FreeSkeletonsRagdollNpc2D>())
        arm->Reach(endValue, dur, delay);
}

bool AnimatorDeployer::isDancing() const {
    const int body = animator().GetInt(AnimatorHashIDs::bodyInt);
    return body >= AnimStateEnum::Dance001 && body <= AnimStateEnum::Dance004;
}

bool AnimatorDeployer::isSeen() const {
    return isAniInitCompleted_ && generator().object().activeInScene() &&
           generator().sandboxObject()->clipValid();
}

bool AnimatorDeployer::canShow() const {
    const Sandbox::SandboxSlot* slot = generator().sandboxObject()->belongSlot.get();
    return M::Instance()->AniShowCount() <= 1 && !generator().InList() &&
           (!slot || slot->sandboxObject()->variety != "GeneralObject");
}

void AnimatorDeployer::OnUpdate() {
    const auto manager = M::Instance();
    if (!manager) return;
    if (!isSeen()) {
        manager->Unregister(*this);
        manager->EndShow(*this);
        standbyTime = 0;
        return;
    }
    manager->Register(*this);
    // Another thing that the body is asked to do takes the place of a show that never began.
    if (animator().GetInt(AnimatorHashIDs::bodyInt) < AnimStateEnum::Show001 && OnStandby)
        manager->EndShow(*this);

    standbyTime = OnStandby && !isSleeping_ ? standbyTime + Clock::Delta() : 0;
    if (standbyTime <= idleTime) return;
    standbyTime = 0;
    if (!canShow()) return;
    manager->BeginShow(*this);
    const bool isSitting = animator().GetBool(AnimatorHashIDs::sittingBool);
    animator().SetInt(AnimatorHashIDs::bodyInt,
                      Random::Int(AnimStateEnum::Show001, AnimStateEnum::Show003 + (isSitting ? 0 : 1)));
}

}  // namespace game::Characters
