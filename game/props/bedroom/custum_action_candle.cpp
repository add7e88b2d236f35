#include "game/props/bedroom/custum_action_candle.h"

#include "game/props/common/switch_active_child.h"

namespace game::Sandbox {

COMPONENT(CustumActionCandle, "CustumActionCandle");

void CustumActionCandle::StartCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&,
                                                             SandboxBehaviour&) {
    const SceneObject* flame = object().FindBelow("On");
    if (flame && flame->active()) object().NeedBelow("Light").Need<SwitchActiveChild>().Switch();
}

}  // namespace game::Sandbox
