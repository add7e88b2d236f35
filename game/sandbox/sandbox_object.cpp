#include "game/sandbox/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(SandboxObject, "Sandbox.SandboxObject");
COMPONENT(SandboxSlot, "Sandbox.SandboxSlot");

}  // namespace game::Sandbox
