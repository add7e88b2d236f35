// A towel looks different on its hook, in the hand and where it lies.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionTowel final : public Component, public ICustomActionDrag, public IObjectSerializable {
 public:
    enum TowelType { Hang, Drag, Fold };

    // The three looks. Each may have a box that the towel takes over.
    Ref<SceneObject> hangRt, dragRt, foldRt;

    FIELDS(hangRt, dragRt, foldRt)

    void UpdateTowel(TowelType type);

    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)

    void Serialize() override;
    void Deserialize() override;

 private:
    TowelType towelType_ = Hang;
};

}  // namespace game::Sandbox
