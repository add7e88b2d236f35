// A pet: an egg that hatches after four taps, then a young animal that eats until it has grown.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/geometry/collider.h"
#include "game/characters/look/scaled_bone_follower.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/data/config_table.h"
#include "game/props/pets/pet_exp_ui.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class PetState;

// Stands on the pet's root. Each grade has a body of its own, made below "Main/egg", "Main/child" or
// "Main/adult", whose colliders tell how large it is.
class PetBase final : public Component, public IObjectSerializable, public IPet {
 public:
    // Its own sounds, in place of those of its SandboxObject.
    struct BehaviourConfigSound {
        using DragSound = SandboxObjectConfigs::BehaviourConfigSound::DragSound;
        using FallSound = SandboxObjectConfigs::BehaviourConfigSound::FallSound;

        DragSound eggDragSound{}, dragSound{};
        FallSound eggFallSound{}, fallSound{};
        // What it says.
        std::string customAnimalSound;

        FIELDS(eggDragSound, dragSound, eggFallSound, fallSound, customAnimalSound)
    };

    // Its row in the tables, like "Dog001".
    std::string petKey;
    Ref<PetExpUI> petExpUI;
    // What is worn and what is fed follow the bones of the body that it has now.
    std::vector<Ref<Characters::ScaledBoneFollower>> scaledBoneFollowers;
    std::vector<Ref<SandboxSlot>> dressSlot;
    // Where effects on it lie, at each grade.
    Vec2 offsetParticleEgg{0, 0}, offsetParticleKid{0, 0}, offsetParticleGrown{0, 0};
    bool isUsePetUniqueSound = false;
    BehaviourConfigSound sound;

    MORE_FIELDS(Component, petKey, _petGrade, _petExp, petExpUI, scaledBoneFollowers, dressSlot,
                offsetParticleEgg, offsetParticleKid, offsetParticleGrown, isUsePetUniqueSound, sound)

    // While off, it makes no shows: it swims.
    bool idleShowEnable = true;
    // How much the food gives that it eats now.
    int foodExp = 0;

    Grade petGrade() const { return _petGrade; }
    // Is kept at once.
    void petGrade(Grade grade);
    bool isHatched() const { return _petGrade != Egg; }

    // What it does. Null until it has been made ready.
    PetState* petState() const { return _petState.get(); }
    // Null when the table has no such pet.
    const rows::PetInfoTemplate* PetInfo() const { return _petInfo.get(); }
    // Those of the body that it has now; null without one.
    Animator* PetAnimator() const;
    Characters::SpineAttachmentSwitchEx* PetAttachmentSwitch() const;
    // The middle of its body, in the world.
    Vec3 PetCenter() const;
    Vec2 OffsetParticle() const;

    void SavePetInfo();
    // Makes it ready, once: when its record is read, or at the first frame of one that has none.
    Routine Init();

    // Gives it the body of its grade, and whatever goes by that.
    void UpdateSkeleton();
    void UpdateMainSlotCollider();
    void UpdateBoneFollowers(SkeletonBody& skeleton);
    // Puts what it wears in place on the grown body.
    void UpdateDress();
    void ChangeSkin(std::string_view slotName, Ref<Sprite> picture);
    // Can't be touched meanwhile.
    void SetBlock(bool block) { _mainColl->enabled(!block); }

    // It eats foodExp, or drinks that much.
    Routine DoEat();
    void DoRealEat(int exp);
    void GrowUpCallFunc(bool growUp, int value);
    // Names the tween of a drink.
    std::string drinkId() const;

    // --- What the sandbox asks

    const std::string& key() const override { return petKey; }
    Grade grade() const override { return _petGrade; }
    bool CanEat() const override;
    std::string dragSound() const override;
    std::string fallSound() const override;
    std::string voice() const override;
    std::optional<Placement> PlaceFor(std::string_view decoration) const override;

    void OnCreate() override;
    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    SandboxObject& pet() const { return Need<SandboxObject>(); }
    SceneObject& Holder(Grade grade) const;
    void OnClick();
    Routine DoClickPet();
    Routine Hatch();
    // Larger than before, it may hide others, or whoever holds it.
    void FindRoom();
    // Reads the next body already now, so that the change is not felt.
    Routine LoadNextBody();

    void PlaySound(std::string_view name) const;
    void PlayParticle(std::string_view effect) const;

    Grade _petGrade = Egg;
    int _petExp = 0;
    std::shared_ptr<const rows::PetInfoTemplate> _petInfo;
    Ref<BoxCollider> _mainColl;
    Ref<PetState> _petState;
    Ref<SceneObject> body_;
    std::vector<Ref<Asset>> nextBody_;
    RoutineHandle loading_;
    int eggClickCount = 0;
    RoutineHandle _clickCor;
};

ENUM_NAMES(IPet::Grade, Egg, Child, Adult)

}  // namespace game::Sandbox
