#include "game/sandbox/touch/sandbox_click_trigger.h"

namespace game::Sandbox {

COMPONENT(SandboxClickTrigger, "Sandbox.SandboxClickTrigger");

}  // namespace game::Sandbox
