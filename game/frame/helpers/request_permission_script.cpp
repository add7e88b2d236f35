#include "game/frame/helpers/request_permission_script.h"

#include "engine/base/log.h"
#include "game/bridge/pv_native.h"

namespace game::Common {

using Action = PVNative::Action;

bool RequestPermissionScript::CheckPermission(const std::string& permission) const {
    return PVNative::Instance().CheckPermission(permission);
}

void RequestPermissionScript::RequestPermission(const std::string& permission,
                                                std::function<void(bool granted)> callBack) {
    OnRequestPermissionCallback = std::move(callBack);
    const auto answer = [this](bool granted) {
        if (const auto callback = OnRequestPermissionCallback) callback(granted);
    };
    if (CheckPermission(permission)) return answer(true);

    PVNative::Instance().CallAction_Void_Callback(
        Action::_ACTION_VOID_CALLBACK_REQUEST_PERMISSION, 0, permission,
        [permission, answer](int, const std::string& value) {
            const bool granted = value == Action::ACTION_RESULT_YES;
            // Anything else than yes and no: the player does not want to be asked again.
            Log("{} {}", permission,
                granted                             ? "PermissionCallbacks_PermissionGranted"
                : value == Action::ACTION_RESULT_NO ? "PermissionCallbacks_PermissionDenied"
                                                    : "PermissionDeniedAndDontAskAgain");
            answer(granted);
        });
}

}  // namespace game::Common
