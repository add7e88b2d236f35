#include "game/services/sc_utils.h"

#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"

namespace game {

COMPONENT(SCUtils, "SCUtils");

void SCUtils::StartCheckMainlandIP4GooglePlay() {
    Start(PVNative::CheckMainlandIP4GooglePlay(QNApplication::AppInstance()));
}

}  // namespace game
