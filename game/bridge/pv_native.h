// The bridge to what the game runs on.
#pragma once

#include "game/bridge/writable_files.h"

namespace game {

namespace PAVEN {

class PVNative : public WritableFiles {
 public:
    // The one of this run, made when it is first asked for.
    static PVNative& Instance();
};

}  // namespace PAVEN

using PAVEN::PVNative;

}  // namespace game
