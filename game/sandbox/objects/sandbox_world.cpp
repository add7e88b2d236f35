#include "game/sandbox/objects/sandbox_world.h"

#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"

namespace game::Sandbox {

COMPONENT(SandboxWorld, "Sandbox.SandboxWorld");
COMPONENT(SandboxWorldCanvasAdapter, "Sandbox.SandboxWorldCanvasAdapter");

Corners SandboxWorld::worldCorners() const { return UiRect::Of(object()).corners(); }

void SandboxWorldCanvasAdapter::OnCreate() {
    constexpr float height = 10.8f;
    const Vec2 screen = Screen::size();
    UiRect::Of(object()).size({screen.x * height / screen.y, height});
}

}  // namespace game::Sandbox
