#include "game/props/pets/pet_base.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/skeleton/skeleton_data.h"
#include "game/foundation/string_utils.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/props/pets/pet_state.h"
#include "game/props/pets/pet_utils.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/memory.h"
#include "game/services/ktasc_helper.h"
#include "game/services/sc_utils.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(PetBase, "PetBase");

using Characters::SpineAttachmentSwitchEx;

namespace {

constexpr int tapsToHatch = 4;
constexpr float crackSeconds = 1.6f;

std::string BodyPath(std::string_view key, IPet::Grade grade) {
    return grade == IPet::Egg ? "Contents/P006PetRoom/Prefabs/Pet/Egg.prefab"
                              : PetUtils::PetPrefabPath(key, grade);
}

Ref<Sprite> EggPicture(std::string_view name) {
    return Utilities::LoadByRelativePath<Sprite>(
        fmt::format("Contents/P006PetRoom/Textures/Egg/{}.dyn", name));
}

void TrackGrowth(std::string_view key, int step) {
    KTASCHelper::Track("getNPC", {fmt::format("Pet:{}", key), step, SCUtils::Instance()->TotalPlayTime(), 3});
}

}  // namespace

void PetBase::OnCreate() {
    _mainColl = object().NeedPath("Main").Need<BoxCollider>();
    _petInfo = PetInfoTemplateByte::Instance()->Tem(petKey);
    if (!_petInfo) LogError("There is no pet \"{}\" in the table: {}", petKey, object().path());
}

void PetBase::OnFirstFrame() {
    pet().mainSlot()->onClick().Add(this, [this] { OnClick(); });
    SandboxWorld::instance()->Start(Init());
}

Routine PetBase::Init() {
    if (_petState) co_return;
    petExpUI->SetExp(_petExp, _petInfo ? _petInfo->updateExp : 1);
    UpdateSkeleton();
    if (!isHatched()) ChangeSkin("egg", EggPicture("Egg_" + petKey));
    _petState = object().Add<PetState>();
}

// --- Its body

SceneObject& PetBase::Holder(Grade grade) const {
    static constexpr const char* names[] = {"Main/egg", "Main/child", "Main/adult"};
    return object().NeedPath(names[grade]);
}

Animator* PetBase::PetAnimator() const { return body_ ? body_->Get<Animator>() : nullptr; }

SpineAttachmentSwitchEx* PetBase::PetAttachmentSwitch() const {
    return body_ ? body_->Get<SpineAttachmentSwitchEx>() : nullptr;
}

Vec3 PetBase::PetCenter() const { return object().worldPosition() + Vec3(0, _mainColl->size().y / 2, 0); }

Vec2 PetBase::OffsetParticle() const {
    return _petGrade == Adult   ? offsetParticleGrown
           : _petGrade == Child ? offsetParticleKid
                                : offsetParticleEgg;
}

void PetBase::UpdateSkeleton() {
    const std::string path = BodyPath(petKey, _petGrade);
    const auto made = Utilities::LoadByRelativePath<Template>(path);
    SceneObject* body = made ? made->Make(&Holder(_petGrade)) : nullptr;
    if (body) {
        body->GetOrAdd<SpineAttachmentSwitchEx>();
        body->localScale({1, 1});
        body->localPosition(Vec2(0, 0));
        if (_petGrade != Egg) UpdateBoneFollowers(body->Need<SkeletonBody>());
        if (body_) Destroy(body_);
        body_ = body;
    } else {
        LogError("{} has no body \"{}\"", object().path(), path);
    }

    const auto offsets = StringUtils::Numbers(_petInfo ? _petInfo->offset : "", 6);
    if (offsets) {
        pet().configs.drag.dragOffset = {(*offsets)[2 * _petGrade], (*offsets)[2 * _petGrade + 1]};
    } else if (_petInfo) {
        LogError("{} has no good drag offsets: \"{}\"", petKey, _petInfo->offset);
    }
    // A pet hangs beside a hand, and an egg lies in it.
    pet().configs.hold.holdOffset = _petGrade == Egg ? Vec2(0, -0.6f) : Vec2(-1, -1.25f);
    UpdateMainSlotCollider();
    auto& mask = SandboxObjectMaskable::GetMaskable(pet());
    mask.SetMask(mask.maskInteraction(), true, false);
}

void PetBase::UpdateMainSlotCollider() {
    if (isHatched()) {
        constexpr float soft = 0.8f;
        const auto& whole = Holder(_petGrade).Need<BoxCollider>();
        _mainColl->offset(whole.offset() * soft);
        _mainColl->size(whole.size() * soft);
    }
    _mainColl->enabled(true);
    pet().RefreshMainSlotInitialData();
}

void PetBase::UpdateBoneFollowers(SkeletonBody& skeleton) {
    for (const auto& follower : scaledBoneFollowers) follower->SkeletonRenderer = skeleton;
}

void PetBase::UpdateDress() {
    for (const Ref<SandboxSlot>& slot : dressSlot) {
        if (slot->objectCount() == 0) continue;
        SandboxObject& worn = *slot->objects().front();
        const std::optional<Placement> place = PlaceFor(worn.object().name());
        if (!place) continue;
        worn.localPosition(place->offset);
        worn.localEulerAngles(place->rotate);
        worn.localScale(place->scale);
    }
}

void PetBase::ChangeSkin(std::string_view slotName, Ref<Sprite> picture) {
    if (leaving()) return LogWarning("GameObject is null");
    if (!object().activeInScene()) return LogWarning("{} active false", object().name());
    if (auto* skin = PetAttachmentSwitch()) skin->ChangeTexture(slotName, std::move(picture));
}

Routine PetBase::LoadNextBody() {
    // All its bodies share their pictures. One is read in each frame.
    if (nextBody_.empty())
        for (const std::string& picture :
             Resources::PathsBelow<Sprite>("Contents/P006PetRoom/Textures/Pet/" + petKey)) {
            nextBody_.push_back(Resources::Load<Sprite>(picture));
            co_await NextFrame();
        }
    if (_petGrade != Adult)
        nextBody_.push_back(Resources::Load<SkeletonData>(
            fmt::format("Spines/Pet/{}/{}_SkeletonData", petKey, _petGrade == Egg ? "Kid" : "Grown")));
}

void PetBase::PlaySound(std::string_view name) const {
    SoundManager::PlaySound(name, &pet().soundTransform());
}

void PetBase::PlayParticle(std::string_view effect) const {
    const auto played = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/P006PetRoom/{}.prefab", effect), object());
    if (played) played->worldPosition(Vec2(PetCenter()));
}

// --- A tap

void PetBase::OnClick() {
    if (!_petState) return;
    const PetState::State state = _petState->PetCurrentState();
    if (state == PetState::Idle || state == PetState::Jump) {
        if (_clickCor.running() && !isHatched() && PetAnimator()) PetAnimator()->Play("aniIdle");
        SandboxWorld::instance()->Restart(_clickCor, DoClickPet());
    }
    if (state != PetState::Sleep && !voice().empty()) PlaySound(voice());
}

Routine PetBase::DoClickPet() {
    co_await NextFrame();
    if (leaving()) co_return;
    if (isHatched()) {
        _petState->ChangeState(PetState::IdleShow);
        co_return;
    }

    eggClickCount++;
    const bool isBreaking = eggClickCount >= tapsToHatch;
    if (isBreaking) _mainColl->enabled(false);
    if (PetAnimator()) PetAnimator()->Play("aniIn002");
    PlaySound("P006PetRoom_Click_Egg");
    PlayParticle("P006_BreakEgg");
    ChangeSkin("liewen", EggPicture(fmt::format("liewen{}", eggClickCount)));
    Restart(loading_, LoadNextBody());
    co_await Seconds(crackSeconds);
    if (leaving()) co_return;
    if (isBreaking) {
        co_await Hatch();
    } else {
        if (PetAnimator()) PetAnimator()->Play("aniIdle");
        _petState->ChangeState(PetState::Idle);
    }
    if (!leaving()) _mainColl->enabled(true);
}

void PetBase::FindRoom() {
    SandboxSlot* slot = pet().belongSlot.get();
    // In a row, like a nest, large ones stand behind small ones.
    if (slot && slot->isRow()) {
        const std::vector<SandboxObject*> row = slot->objects();
        const float height = pet().initialMainSlotRect().y;
        const auto smaller = std::ranges::find_if(
            row, [&](const SandboxObject* each) { return each->initialMainSlotRect().y < height; });
        if (smaller != row.end()) slot->PutBehind(pet(), **smaller);
        slot->SaveRow();
    }
    // A hand holds it further away now.
    const auto* way = dynamic_cast<const LastingBehaviour*>(pet().currentBehaviour.get());
    if (way && slot && slot->slotTag == SandboxSlot::SlotTag::Hand)
        pet().object().worldPosition(way->EndAt({0, 0}));
    Start(Landing::MakeRoom(pet(), 1));
}

Routine PetBase::Hatch() {
    TrackGrowth(petKey, 2);
    PlaySound("Particle_DressUp");
    petGrade(Child);
    UpdateSkeleton();
    _petState->ChangeState(PetState::GroundIn);
    PlayParticle("P006_Born");
    FindRoom();
    if (!_petState->BreakDance) co_return;

    // It stands on a podium, and can't be touched until it dances.
    _mainColl->enabled(false);
    co_await Seconds(crackSeconds);
    const bool isOnPodium = !leaving() && pet().belongSlot && _petState->BreakDance;
    if (isOnPodium) _petState->ChangeState(PetState::Dance);
}

// --- Eating and growing up

Routine PetBase::DoEat() {
    const int exp = std::exchange(foodExp, 0);
    Restart(loading_, LoadNextBody());
    const Ref<PetBase> eater = this;
    co_await petExpUI->UpdateExp(
        exp,
        [eater](bool growUp, int value) {
            if (eater) eater->GrowUpCallFunc(growUp, value);
        },
        2);
}

void PetBase::DoRealEat(int exp) {
    if (exp <= 0 || _petGrade != Child) return;
    Restart(loading_, LoadNextBody());
    petExpUI->UpdateRealExp(exp, 3.5f, drinkId(),
                            [this](bool growUp, int value) { GrowUpCallFunc(growUp, value); });
}

std::string PetBase::drinkId() const { return fmt::format("petdrink{}", object().id()); }

void PetBase::GrowUpCallFunc(bool growUp, int value) {
    // Food and drink may fill the bar together.
    if (_petGrade != Child) return;
    if (!growUp) {
        _petExp = value;
        return SavePetInfo();
    }
    TrackGrowth(petKey, 3);
    petGrade(Adult);
    UpdateSkeleton();
    UpdateDress();
    FindRoom();
    PlayParticle(_petInfo && _petInfo->petSize == "0" ? "P006_Grown_001" : "P006_Grown_002");
    PlaySound("Particle_DressUp");
}

// --- What the sandbox asks

bool PetBase::CanEat() const {
    if (!_petState || !isHatched()) return false;
    const PetState::State state = _petState->PetCurrentState();
    return state == PetState::Idle || state == PetState::IdleShow || state == PetState::GroundIn ||
           state == PetState::Dance;
}

std::string PetBase::dragSound() const {
    return isUsePetUniqueSound ? NameOf(isHatched() ? sound.dragSound : sound.eggDragSound) : "";
}
std::string PetBase::fallSound() const {
    return isUsePetUniqueSound ? NameOf(isHatched() ? sound.fallSound : sound.eggFallSound) : "";
}
std::string PetBase::voice() const { return isHatched() ? sound.customAnimalSound : ""; }

std::optional<PetBase::Placement> PetBase::PlaceFor(std::string_view decoration) const {
    return PetUtils::GetPetDecoInfo(petKey, decoration, _petGrade);
}

// --- Its record

void PetBase::petGrade(Grade grade) {
    _petGrade = grade;
    SavePetInfo();
}

void PetBase::SavePetInfo() { Save(*this); }

void PetBase::Serialize() {
    Remember(*this, int{_petGrade}, "_" + petKey + "_petGrade");
    Remember(*this, _petExp, "_" + petKey + "_petExp");
}

void PetBase::Deserialize() {
    const std::optional<int> grade = Recall<int>(*this, "_" + petKey + "_petGrade");
    if (grade && *grade >= Egg && *grade <= Adult) _petGrade = static_cast<Grade>(*grade);
    const std::optional<int> exp = Recall<int>(*this, "_" + petKey + "_petExp");
    if (exp && *exp >= 0 && _petInfo && *exp <= _petInfo->updateExp) _petExp = *exp;
    SandboxWorld::instance()->Start(Init());
}

}  // namespace game::Sandbox
