#include "game/props/common/custom_action_towel.h"

#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(CustomActionTowel, "Sandbox.CustomActionTowel");

void CustomActionTowel::UpdateTowel(TowelType type) {
    towelType_ = type;
    const Ref<SceneObject>* const looks[] = {&hangRt, &dragRt, &foldRt};
    for (int look = Hang; look <= Fold; look++) (*looks[look])->active(look == type);

    auto& towel = Need<SandboxObject>();
    auto* touched = towel.mainSlot()->object().Get<BoxCollider>();
    if (const auto* box = (*looks[type])->Get<BoxCollider>(); box && touched) {
        touched->offset(box->offset());
        touched->size(box->size());
    }
    towel.RefreshMainSlotInitialData();
}

void CustomActionTowel::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    UpdateTowel(Drag);
}
void CustomActionTowel::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    UpdateTowel(Fold);
}

void CustomActionTowel::Serialize() { Remember(*this, int{towelType_}); }
void CustomActionTowel::Deserialize() {
    const int type = Recall<int>(*this).value_or(Fold);
    UpdateTowel(type >= Hang && type <= Fold ? static_cast<TowelType>(type) : Fold);
}

}  // namespace game::Sandbox
