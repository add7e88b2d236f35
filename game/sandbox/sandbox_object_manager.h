// Keeps what the child has made of the world.
#pragma once

namespace game::Sandbox {

class SandboxObjectManager {
 public:
    // Puts everything back to where it was at the first start. Nothing is kept yet.
    static void ResetAllData() {}
};

}  // namespace game::Sandbox
