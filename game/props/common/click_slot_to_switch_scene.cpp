#include "game/props/common/click_slot_to_switch_scene.h"

#include "game/frame/buttons/button_clickable.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ClickSlotToSwitchScene, "Sandbox.ClickSlotToSwitchScene");

void ClickSlotToSwitchScene::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] { Enter(); });
}

void ClickSlotToSwitchScene::Enter() {
    if (!ButtonClickable::canClick()) return;
    // One tap is enough.
    Need<SandboxSlot>().eventCollider()->enabled(false);
    SoundManager::PlaySound("UI_Button");
    Function::PlayQAction(object(), {.callback = [page = pageNumber] {
                              if (page != PageNumber::None) Function::GotoPage(page);
                          }});
}

}  // namespace game::Sandbox
