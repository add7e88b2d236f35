#include "game/props/common/custom_action_scene_switcher.h"

#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/frame/helpers/utilities.h"
#include "game/props/common/click_slot_to_switch_scene.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

COMPONENT(CustomActionSceneSwitcher, "Sandbox.CustomActionSceneSwitcher");

void CustomActionSceneSwitcher::OnFirstFrame() {
    const SceneObject& door = object().NeedBelow("ClickSlot");
    object().NeedBelow("Bubble").Need<SandboxSlot>().onClick().Add(
        this, [slot = Ref<SandboxSlot>(door.Need<SandboxSlot>())] { slot->onClick()(); });
    SetIcon(door.Need<ClickSlotToSwitchScene>().pageNumber);
}

void CustomActionSceneSwitcher::SetIcon(PageNumber pageNumber) const {
    const std::string page = NameOf(pageNumber),
                      path = fmt::format("Contents/Common/Textures/UI/Btn/NextBubble_{}.dyn", page);
    Log("CustomActionDrinkLocker_DynamicTexturePath:{}", path);
    const auto icon = Utilities::LoadByRelativePath<Sprite>(path);
    if (icon) {
        object().NeedBelow("Bubble").NeedBelow("Sprite").Need<SpriteRenderer>().sprite = icon;
    } else {
        LogError("There is no bubble for {}", page);
    }
}

}  // namespace game::Sandbox
