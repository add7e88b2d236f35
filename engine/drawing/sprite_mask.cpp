#include "engine/drawing/sprite_mask.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(SpriteMask, "Engine.SpriteMask");

void SpriteMask::Draw(Painter& painter, int change) const {
    if (!sprite || !sprite->texture) return;
    painter.UseMask(change, isFrame);
    painter.Quad(*sprite->texture, CornersOf(sprite->place(), object().placement()), sprite->uv(),
                 Color{0, 0, 0, cutoff});
}

}  // namespace engine
