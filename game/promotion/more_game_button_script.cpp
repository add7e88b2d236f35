/*
 * Shows a button's face in the player's language and hides the button as soon as the manager is
 * gone or other games aren't enabled. Show and Hide return the button itself, so calls can be
 * chained.
 */
#include "game/promotion/more_game_button_script.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "game/promotion/promote_manager.h"

namespace game {

COMPONENT(MoreGameButtonScript, "MoreGameButtonScript");

// This chooses between the faces only. It doesn't switch on an object that Hide has switched off.
MoreGameButtonScript& MoreGameButtonScript::Show(const std::function<void()>&) {
    const bool isChinese = PromoteManager::isChinese();
    if (zh) zh->object().active(isChinese);
    if (en) en->object().active(!isChinese);
    return *this;
}

MoreGameButtonScript& MoreGameButtonScript::Hide() {
    object().active(false);
    return *this;
}

void MoreGameButtonScript::OnFrame() {
    const Ref<PromoteManager> promotion = PromoteManager::Instance();
    if (promotion && promotion->isMoreGameEnabled()) return;
    Log("execute closing command from server");
    Hide();
}

}  // namespace game
