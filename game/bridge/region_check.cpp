#include <cmath>

#include "engine/base/log.h"
#include "engine/network/web_request.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"

namespace game::PAVEN {

static Routine Retry(Ref<QNApplication> application) {
    const int failures = ++PVNative::Instance().MainlandIPCheckTimes;
    co_await Seconds(30 * std::exp2(failures));
    co_await PVNative::CheckMainlandIP4GooglePlay(application);
}

Routine PVNative::CheckMainlandIP4GooglePlay(Ref<QNApplication> application) {
    PVNative& bridge = Instance();
    if (bridge.GetChannelName() != "GOOGLE_PLAY" || bridge.IsMainlandIPChecked != 0 ||
        bridge.MAINLAND_IP_CHECK_URL.empty())
        co_return;
    const WebRequest request({.url = bridge.MAINLAND_IP_CHECK_URL, .timeout = 10, .most = 64 * 1024});
    co_await request;
    if (!request.error().empty()) {
        Log("Mainland IP Checker Failed : {}", request.error());
        if (application) application->Start(Retry(application));
        co_return;
    }
    Log("Mainland IP Checker Success : {}", request.body());
    // Another one may have been quicker.
    if (bridge.IsMainlandIPChecked != 0) co_return;
    bridge.IsMainlandIPChecked = request.body() == "2" ? 2 : 1;
    if (bridge.IsMainlandIPChecked == 2)
        bridge.CallAction_Void_Callback(Action::ACTION_VOID_CALLBACK_DIALOG_OK, -1,
                                        "错误|本应用暂不支持在中国大陆地区使用",
                                        [](int, const std::string&) { Instance().QuitApplication(); });
}

}  // namespace game::PAVEN
