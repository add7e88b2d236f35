// The hair cart: the child pushes it along the floor with all that stands on it, and opens its curtain.
#pragma once

#include "game/characters/people/deployer.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

//     HairCart           SandboxObject "HairCart"
//       Main             the main slot, the generator, HairCartSerialization; "Open" and "Close",
//                        of which one is seen
//       Containers       its boards; "under" can only be reached while the curtain is open
//       DragCollider     what fingers push
//       Curtain          the same, and a tap opens it
class HairCartDeployer final : public Deployer {
 public:
    explicit HairCartDeployer(DeployersGenerator& generator) : Deployer(generator) {}

    // Is the curtain?
    bool isOpen() const;

    void Begin() override;

 private:
    Sandbox::SandboxObject& cart() const;
    SceneObject& Part(std::string_view name) const;

    void ToggleCurtain();

    RoutineHandle pushing_;
};

// Its name is in the records.
class HairCartSerialization final : public Component, public Sandbox::IObjectSerializable {
 public:
    void Serialize() override;
    void Deserialize() override;
};

}  // namespace game::Characters
