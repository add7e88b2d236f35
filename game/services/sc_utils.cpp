#include "game/services/sc_utils.h"

#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"
#include "game/bridge/server_addresses.h"

namespace game {

COMPONENT(SCUtils, "SCUtils");

void SCUtils::StartCheckMainlandIP4GooglePlay() {
    PVNative::Instance().MAINLAND_IP_CHECK_URL = Server(ServerAddresses::Instance().regionCheck, "/cn");
    Start(PVNative::CheckMainlandIP4GooglePlay(QNApplication::AppInstance()));
}

}  // namespace game
