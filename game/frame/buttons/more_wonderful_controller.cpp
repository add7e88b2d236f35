/*
 * Makes a click ask the platform for its game promotion, and leaves the object active only when
 * the channel name is exactly "OPPO". Both are settled once, on the first frame.
 */
#include "game/frame/buttons/more_wonderful_controller.h"

#include "engine/scene/scene_object.h"
#include "game/bridge/pv_native.h"
#include "game/frame/buttons/adaptable_event.h"

namespace game {

using Framework::GetEvent;
using Framework::InteractionType;
using PAVEN::PVNative;

COMPONENT(MoreWonderfulController, "MoreWonderfulController");

void MoreWonderfulController::OnFirstFrame() {
    GetEvent(object(), InteractionType::OnClick).call([] {
        PVNative::Instance().CallAction_Void(PAVEN::PVNativeAction::_ACTION_VOID_PLATFORM_GAME_PROMO, "");
    });
    object().active(PVNative::Instance().GetChannelName() == "OPPO");
}

}  // namespace game
