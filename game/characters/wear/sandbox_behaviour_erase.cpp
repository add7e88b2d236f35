#include "game/characters/wear/sandbox_behaviour_erase.h"

#include <algorithm>

#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/colliders.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/skin.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/erase_mark.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

using namespace Characters;

BEHAVIOUR(SandboxBehaviourErase);

namespace {

using Names = std::initializer_list<std::string_view>;

constexpr std::string_view lipstick = "Lipstick", remover = "MakeupRemover", dryTissue = "TissueNotUse",
                           dye = "Hairdye", comb = "HairTool3", liquid = "Liquid";

bool IsOneOf(std::string_view name, Names names) { return std::ranges::find(names, name) != names.end(); }

void Show(const SceneObject& below, std::string_view name, bool shown) {
    if (SceneObject* found = below.FindBelow(name)) found->active(shown);
}

void PutOnShelf(SandboxObject& paint) {
    SceneObject* shelf = SandboxWorld::instance()->object().FindBelow("HatShelf");
    SandboxSlot* board = shelf ? shelf->Need<SandboxObject>().FindSlot("Top") : nullptr;
    // Other rooms have none.
    if (!board) return Landing::TakeOff(paint, paint.initialLocalScale());
    Landing::TakeOut(paint);
    paint.localScale(paint.initialLocalScale());
    paint.localEulerAngles(paint.initialLocalEulerAngles());
    auto& way = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(*board, paint);
    way.Enter();
    way.Start();
    // It is as large as a face, and would hide the small ones.
    if (SandboxObject& first = *board->objects().front(); &first != &paint) board->PutBehind(paint, first);
}

// Sparks take a moment to be seen.
Routine SoundWithSparks(Ref<SceneObject> person) {
    co_await Seconds(0.6);
    SoundManager::PlaySound("Particle_MakeUp", person->FindChild("Sounds"));
}

}  // namespace

const DeployersGenerator& SandboxBehaviourErase::person() const {
    return *DeployersGenerator::Of(receiverObject());
}
AnimatorDeployer& SandboxBehaviourErase::face() const { return *person().animatorDeployer(); }

// --- What goes where

bool SandboxBehaviourErase::Filt() const {
    const std::string_view slot = receiver().object().name(), tool = giver().variety;
    if (receiverObject().variety == dryTissue) return tool == remover;
    if (receiverObject().variety != "Adult") return false;
    if (slot == "Lips") return IsOneOf(tool, {lipstick, remover, dryTissue});
    if (slot == "Hair") return IsOneOf(tool, {dye, comb});
    if (slot == "FaceLiquid" && tool == liquid) return true;
    return IsOneOf(slot, {"FacePainting", "FaciaMask", "FaceLiquid"}) && IsOneOf(tool, {remover, dryTissue});
}

bool SandboxBehaviourErase::IsEnabled() const {
    // A tissue that has wiped something is used up.
    if (!Filt()) return false;
    if (receiverObject().variety == dryTissue) {
        // Those in their box are not seen, and stay dry.
        const SceneObject* dry = receiverObject().object().FindBelow("Wry");
        const auto* shown = dry ? dry->Get<SpriteRenderer>() : nullptr;
        return shown && shown->color.a > 0;
    }
    if (!receiverObject().person() || !receiverObject().person()->isReady()) return false;
    return receiver().isFull() ||
           (receiver().object().name() == "FacePainting" && receiver().objectCount() > 0);
}

bool SandboxBehaviourErase::Overlap() const {
    // Some touch only with a part.
    const SceneObject* part = giver().object().FindBelow(giver().variety == lipstick ? "tip" : "EffectArea");
    const Collider* touches = part ? part->Get<Collider>() : giver().mainSlot()->eventCollider();
    if (!touches) return false;
    const std::vector<Collider*> touched = Colliders::Overlapping(*touches);
    return std::ranges::find(touched, receiver().eventCollider()) != touched.end() ||
           touches->Contains(receiver().object().worldPosition());
}

// --- Over somebody

void SandboxBehaviourErase::OnEnter(const BehaviourArgs*) {
    const std::string_view tool = giver().variety;
    if (tool == dye) {
        receiverObject().Restart(dyeing_, DyeSoon());
    } else if (tool == comb) {
        Comb();
    } else if (tool == lipstick  ? PaintLips()
               : tool == liquid  ? ColorSkin()
               : tool == remover ? RemoveMakeup()
                                 : Wipe()) {
        Sound("Particle_MakeUp");
    }
}

bool SandboxBehaviourErase::PaintLips() {
    const std::string& name = giver().object().name();
    const int color = Utilities::GetNumberIntFromString(name.substr(name.rfind('_') + 1));
    TellInteract();
    if (face().LipstickIndex() == color || face().isSleeping()) return false;
    TellDressup();
    face().ChangeLipsColor(color, true);
    onColored(giver(), receiver());
    Sparkle("Lips");
    return true;
}

bool SandboxBehaviourErase::ColorSkin() {
    constexpr std::string_view colors[] = {"BodyColor_0", "BodyColor_1", "BodyColor_6", "BodyColor_7"};
    const std::string& name = giver().object().name();
    const int number = Utilities::GetNumberIntFromString(name.substr(name.rfind('_') + 1));
    const std::optional<Skin> skin = SkinOf(colors[std::clamp(number, 0, 3)]);
    TellInteract();
    if (!skin || AreAlike(face().skinColor(), skin->color)) return false;
    TellDressup();
    face().ChangeSkinColor(skin->color, skin->saturation, true);
    Sparkle("FaceLiquid");
    onColored(giver(), receiver());
    return true;
}

Routine SandboxBehaviourErase::DyeSoon() {
    co_await Seconds(0.5);
    Dye();
}

void SandboxBehaviourErase::Dye() {
    const std::string& name = giver().object().name();
    const int color = Utilities::GetNumberIntFromString(name.substr(name.rfind('_') + 1));
    TellInteract();
    ClothDeployer& hair = *person().clothDeployer();
    if (hair.hairMatIndex() == color) return;
    TellDressup();
    hair.ChangeMultiHairColor(color, true);
    onColored(giver(), receiver());
    const auto made = Function::PlayParticleOnSandObject("Particles/Prefabs/Common/Dress/NpcHairDye.prefab",
                                                         receiverObject().object(), 999, 1.2f);
    if (made) made->worldPosition(Vec2(receiver().object().worldPosition()));
    receiverObject().Start(SoundWithSparks(receiverObject().object()));
}

void SandboxBehaviourErase::Comb() {
    auto& mark = *giver().mainSlot()->object().GetOrAdd<EraseMark>();
    if (mark.EraseEnterCount++ == 0) CombSound("P003BedRoom_Comb");
}

// --- Cleaning

bool SandboxBehaviourErase::HasForeignLipstick() const {
    return face().LipstickIndex() != -1 && !face().isSleeping() &&
           face().LipstickIndex() != person().clothDeployer()->npcConfig().Lipstick;
}

void SandboxBehaviourErase::CleanLips() { face().ChangeLipsColor(-1, true); }

void SandboxBehaviourErase::TakeOffFace() {
    SandboxObject& worn = *receiver().objects().front();
    // What somebody came with would be on their face again tomorrow.
    if (worn.objectSerializeInfo().BirthPlace == "Human") return PutOnShelf(worn);
    receiver().RemoveObject(worn, nullptr);
    SandboxObjectManager::ResetObjectData(worn, true, true);
    Destroy(&worn.object());
}

bool SandboxBehaviourErase::CleanSkin() {
    const std::optional<Skin> skin = OwnSkinOf(person());
    if (!skin || AreAlike(face().skinColor(), skin->color)) return false;
    TellDressup();
    TellInteract();
    face().ChangeSkinColor(skin->color, skin->saturation, true);
    return true;
}

bool SandboxBehaviourErase::Wipe() {
    const std::string_view slot = receiver().object().name();
    if (slot == "FaceLiquid") {
        if (!CleanSkin()) return false;
    } else if (slot == "Lips") {
        if (!HasForeignLipstick()) return false;
        CleanLips();
        TellDressup();
        TellInteract();
    } else if (receiver().objectCount() > 0) {
        TakeOffFace();
        TellDressup();
    } else {
        return false;
    }
    Bubble();
    UseUpTissue();
    return true;
}

void SandboxBehaviourErase::UseUpTissue() {
    giver().variety = "TissueUsed";
    Show(giver().object(), "Wry", false);
    Show(giver().object(), "Wet", false);
    Show(giver().object(), "Crease", true);
    End();
}

bool SandboxBehaviourErase::RemoveMakeup() {
    if (receiverObject().variety == dryTissue) {
        Show(receiverObject().object(), "Wry", false);
        Show(receiverObject().object(), "Wet", true);
        TellInteract();
        Bubble();
        return false;
    }
    const std::string_view slot = receiver().object().name();
    if (IsOneOf(slot, {"FacePainting", "FaciaMask"}) && receiver().objectCount() > 0) {
        TellDressup();
        TakeOffFace();
        Bubble();
        return false;
    }
    if (HasForeignLipstick()) {
        CleanLips();
        TellDressup();
        if (IsOneOf(slot, {"Lips", "FaceLiquid"})) TellInteract();
    } else if (slot != "FaceLiquid" || !CleanSkin()) {
        return false;
    }
    Bubble();
    return true;
}

// --- Let go, or carried on

void SandboxBehaviourErase::OnStart(const BehaviourArgs*) {
    if (dyeing_.running()) Dye();
    End();
    Landing::PutBeside(*this, receiverObject());
}

void SandboxBehaviourErase::OnEnd() {
    dyeing_.Stop();
    if (!complete() || lastStatus() == BehaviourStatus::Ended) return;
    auto* mark = giver().mainSlot()->object().Get<EraseMark>();
    if (mark && mark->EraseEnterCount > 0 && --mark->EraseEnterCount == 0) CombSound("P003BedRoom_Comb_Stop");
    dragIndex_ = giver().dragIndex;
}

// --- Seen and heard

void SandboxBehaviourErase::Sound(std::string_view name) const {
    SoundManager::PlaySound(name, receiverObject().object().FindChild("Sounds"));
}

void SandboxBehaviourErase::CombSound(std::string_view name) const {
    SoundManager::PlaySound(name, &giver().soundTransform());
}

void SandboxBehaviourErase::Bubble() const {
    // A tissue has no eyes.
    const SceneObject* eyes = receiverObject().object().FindBelow("EyesMask");
    const auto made = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P003BedRoom/P003_MakeupRemover.prefab", receiverObject().object(), 999);
    if (made) made->worldPosition(Vec2((eyes ? *eyes : receiver().object()).worldPosition()));
}

void SandboxBehaviourErase::Sparkle(std::string_view at) const {
    const SceneObject* place = receiverObject().object().FindBelow(at);
    const auto made = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P003BedRoom/P003_FaciaMask.prefab", receiverObject().object(), 999);
    if (made && place) made->worldPosition(Vec2(place->worldPosition()));
}

void SandboxBehaviourErase::TellDressup() const {
    if (wasTold()) return;
    KTASCHelper::Track("dressup", {Extensions::TemplateName(receiverObject().objectSerializeInfo()), "2",
                                   Extensions::TemplateName(giver().objectSerializeInfo())});
}

void SandboxBehaviourErase::TellInteract() const {
    if (!wasTold()) TrackInteract(giver(), receiverObject().path);
}

}  // namespace game::Sandbox
