/*
 * Ties the close button of both notices to Hide and onConfirm.
 */
#include "game/frame/views/minor_restriction.h"

#include "engine/scene/scenes.h"
#include "engine/ui/button.h"

namespace game {

COMPONENT(AOTSwitchObjectByLanguage, "AOTSwitchObjectByLanguage");

template <class T>
void MinorNotice<T>::OnInit() {
    Scenes::Keep(this->prefab.get());
    this->prefab->NeedPath("View/Close").template GetOrAdd<Button>()->onClick.Add([this] {
        // Hide finishes at once here, so prefab is already null when onConfirm is called.
        this->Hide();
        onConfirm();
    });
}

template class MinorNotice<AOTUIPopupMinorRestriction>;
template class MinorNotice<AOTUIPopupMinorRestriction2>;

}  // namespace game
