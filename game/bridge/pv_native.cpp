#include "game/bridge/pv_native.h"

namespace game::PAVEN {

PVNative& PVNative::Instance() {
    static PVNative instance;
    return instance;
}

}  // namespace game::PAVEN
