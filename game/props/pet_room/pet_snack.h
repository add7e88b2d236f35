// What comes in a packet: snacks, tins, masks for the skin. A tap opens it, for good.
#pragma once

#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Fingers feel the look that is shown: the main slot's collider gets its outline, or the size of its picture.
class PetSnack final : public Component, public IObjectSerializable, public IPacked {
 public:
    enum PetFoodType { Liquid, Solid };
    enum PetFoodStatus { Packing, Edible };

    // Only solid things are opened by a tap.
    PetFoodType foodType = Liquid;
    // The packet, and what is in it.
    Ref<SceneObject> packingTs, edibleTs;
    // A tin sounds different.
    bool isCan = false;

    FIELDS(foodType, packingTs, edibleTs, isCan)

    PetFoodStatus curStatus() const { return curStatus_; }
    bool isOpen() const override { return curStatus_ == Edible; }
    void OpenPack();
    // Shows what it is now.
    void UpdateStatus();

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    PetFoodStatus curStatus_ = Packing;
};

ENUM_NAMES(PetSnack::PetFoodType, Liquid, Solid)

}  // namespace game::Sandbox
