#include "game/bridge/qn_application.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "game/bridge/pv_native.h"

namespace game {

COMPONENT(QNApplication, "QNApplication");

namespace {

Ref<QNApplication> instance;

}  // namespace

QNApplication* QNApplication::AppInstance() { return instance.get(); }

void QNApplication::Native_Callback(std::string param) { PVNative::Instance().Native_Callback(param); }

bool QNApplication::Busy() const { return Clock::RealNow() - RealTimeAtFrameStartSinceStartup > 0.032; }

void QNApplication::OnCreate() {
    object().name("_PVLibraryTarn_");
    SuperOnAwake();
}

void QNApplication::OnFrame() { RealTimeAtFrameStartSinceStartup = Clock::RealNow(); }

void QNApplication::SuperOnAwake() {
    if (instance) {
        LogError(
            "PVLibrary: There can be only one instance for QNApplication. This gameObject would be "
            "destroyed");
        Destroy(&object());
        return;
    }
    instance = this;
    Scenes::Keep(&object());
}

}  // namespace game
