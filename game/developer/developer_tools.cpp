#include "game/developer/developer_tools.h"

#include "engine/motion/routine.h"
#include "engine/scene/scenes.h"
#include "game/developer/add_debug_buttons.h"
#include "game/developer/daddy.h"

namespace game {

using namespace engine;

// In its first frame, the game tells as an error whether it writes a log. That need not open the console.
static Routine MakeConsole() {
    co_await NextFrame();
    TarnToolBag::WhoIsYourDaddy::Daddy::Instance();
}

void DeveloperTools::Open() {
    SceneObject* tools = SceneObject::Create("DeveloperTools");
    Scenes::Keep(tools);
    tools->Add<DebugTools::AddDebugButtons>()->Start(MakeConsole());
}

}  // namespace game
