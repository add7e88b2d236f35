/*
 * Tells the host's bridge when the large button comes and goes, picks its face by language, and
 * switches it off once other games are no longer enabled.
 */
#include "game/promotion/more_game_big_button.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "game/bridge/pv_native.h"
#include "game/promotion/promote_manager.h"

namespace game {

using PAVEN::PVNative;

COMPONENT(MoreGameBigButton, "MoreGameBigButton");

void MoreGameBigButton::OnCreate() { PVNative::Instance().InvokeMoreGameEvent(true); }

// The counterpart of the call in OnCreate. It comes with the object's end, not when OnFrame merely
// hides the button.
void MoreGameBigButton::OnDestroy() { PVNative::Instance().InvokeMoreGameEvent(false); }

void MoreGameBigButton::OnFirstFrame() {
    const bool isChinese = PromoteManager::isChinese();
    if (zh) zh->object().active(isChinese);
    if (en) en->object().active(!isChinese);
}

void MoreGameBigButton::OnFrame() {
    const Ref<PromoteManager> promotion = PromoteManager::Instance();
    // The manager may be gone when the game ends; that counts as not enabled.
    if (promotion && promotion->isMoreGameEnabled()) return;
    Log("execute close command from server");
    object().active(false);
}

}  // namespace game
