// The hair machine: whoever sits below it gets the hair that its screen shows.
#pragma once

#include <string_view>

#include "game/characters/people/deployer.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

// The machine is its hood, which comes down:
//
//     HairMachine        SandboxObject "HairMachine"
//       Main             the main slot, the generator, HairMachineSerialization
//         Parts          Animator
//           Screen       what is behind the dummy, and in "Hair" its face and its hair, part by part
//           Left, Right, Execute
//         DragCol        can be pulled down, too
//         Particle System
//       EndPos           how far it comes down
class HairMachineDeployer final : public Deployer {
 public:
    explicit HairMachineDeployer(DeployersGenerator& generator);
    ~HairMachineDeployer() override;

    // What the screen shows: a place in ClothManager::faIndexSlots, and one of the six backgrounds.
    int HairSlotsArrayIndex() const { return hairSlotsArrayIndex_; }
    int IconBgIndex() const { return iconBgIndex_; }
    // Shows them. What there is none of is passed over.
    void Choose(int hairSlotsArrayIndex, int iconBgIndex);
    // The number of the style.
    int hairIndex() const;
    void LoadHairIcon();

    // Is it at rest?
    bool canExecute() const { return !isExecuting_; }

    void Begin() override;

 private:
    struct Shift;

    Sandbox::SandboxObject& machine() const;
    SceneObject& Part(std::string_view name) const;
    // Null while nobody sits there.
    Sandbox::SandboxObject* guest() const;

    void Step(int direction);
    void Execute();
    Routine Style();
    void ChangeHair(const Sandbox::SandboxObject& person);

    static constexpr int backgrounds = 6;
    int hairSlotsArrayIndex_ = 0, iconBgIndex_ = 0;
    // Neighbours go through the styles in opposite directions.
    bool isReverse_;
    bool isExecuting_ = false;
};

// Its name is in the records.
class HairMachineSerialization final : public Component, public Sandbox::IObjectSerializable {
 public:
    // The seat below it.
    Ref<Sandbox::SandboxSlot> humanContainer;
    FIELDS(humanContainer)

    void Serialize() override;
    void Deserialize() override;
};

}  // namespace game::Characters
