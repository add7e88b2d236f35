/*
 * Passes the game's requests on to a host class that is called by name, with one host function for
 * each way to answer: nothing, a callback later, or a text at once.
 */
#include "game/bridge/pv_native_android.h"

#include "engine/base/log.h"
#include "game/bridge/host.h"

namespace game::PAVEN {

namespace {

constexpr std::string_view library = "qn.utils.PVLibraryAndroidTarn";

}  // namespace

void PVNative_Android::CallAction_Void(int action, const std::string& param) {
    Host::Current().Call({library, "android_callaction_void", action, {}, param});
}

void PVNative_Android::CallAction_Void_Callback(int action, int tag, const std::string& param,
                                                Callback callback) {
    // Registered before the call, so that an answer that comes while the host is still working
    // finds its callback.
    Remember(action, std::move(callback));
    engine::Log("[PVNative_Android]CallAction_Void_Callback {} {} {}", action, tag, param);
    Host::Current().Call({library, "android_callaction_void_callback", action, tag, param});
}

std::string PVNative_Android::CallAction_Retstr(int action, const std::string& param) {
    return Host::Current().Call({library, "android_callaction_retstring", action, {}, param});
}

}  // namespace game::PAVEN
