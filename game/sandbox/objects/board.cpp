#include "game/sandbox/objects/board.h"

#include <algorithm>

#include "engine/geometry/collider.h"
#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(Board, "Sandbox.Board");

void Board::OnCreate() {
    const SceneObject& furniture = object().NeedAbove<SandboxObject>().object();
    const float height = furniture.ToLocal(object().worldPosition()).y;
    const float under = std::min(below, std::max(height, 0.f) + before);
    // Right at its end, too.
    constexpr float beyond = 0.1f;
    auto& reach = Need<BoxCollider>();
    reach.size({width + beyond * 2, room + under});
    reach.offset({0, (room - under) * 0.5f});
    object().NeedPath("Place").Need<LineCollider>().points({{width * -0.5f, 0}, {width * 0.5f, 0}});
}

}  // namespace game::Sandbox
