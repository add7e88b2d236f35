#include "game/sandbox/objects/board.h"

#include "engine/geometry/collider.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

COMPONENT(Board, "Sandbox.Board");

void Board::OnCreate() {
    auto& above = Need<BoxCollider>();
    above.size({width, room + below});
    above.offset({0, (room - below) * 0.5f});
    object().NeedPath("Place").Need<LineCollider>().points({{width * -0.5f, 0}, {width * 0.5f, 0}});
}

}  // namespace game::Sandbox
