// How the world of toys behaves as a whole.
#pragma once

#include "engine/scene/settings.h"

namespace game::Sandbox {

using namespace engine;

class SandboxSettings final : public Asset {
 public:
    // Is the world that the game comes with being made, rather than played in?
    bool editSandboxDataMode = false;

    FIELDS(editSandboxDataMode)

    // The same, as the package says; no when it says nothing.
    static bool isEditSandboxDataMode();
    // Set when the device runs out of memory, until the next page.
    static inline bool isLowMemoryMode = false;
};

}  // namespace game::Sandbox
