// A bowl for pets. What is poured over it fills it with water.
#pragma once

#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Its slot "Container" holds one thing: water or food.
class PetBowl final : public Component, public IBowl, public IObjectSerializable {
 public:
    enum PetBowlStatus { Empty, Liquid, Solid };

    PetBowlStatus curStatus() const { return curStatus_; }
    // Pours water into it, unless something is in there.
    void CreateLiquid();
    void SetEmpty() override { curStatus_ = Empty; }
    // Shows what it is now.
    void UpdateStatus();

    void Serialize() override;
    void Deserialize() override;

 private:
    SandboxSlot& container() const;
    bool Fill();

    PetBowlStatus curStatus_ = Empty;
};

}  // namespace game::Sandbox
