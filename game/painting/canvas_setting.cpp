#include "game/painting/canvas_setting.h"

#include <cmath>

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace game {

COMPONENT(CanvasSetting, "CanvasSetting");

void CanvasSetting::SetCanvas(UiRect& background, SceneObject& painterSizeMark) {
    const auto place = [](const Ref<UiRect>& anchor) { return anchor->object().localPosition(); };
    canvasSize = {std::abs(place(rightAnchor).x - place(leftAnchor).x),
                  std::abs(place(topAnchor).y - place(bottomAnchor).y)};
    const auto inWorld = [](const Ref<UiRect>& anchor) { return anchor->object().worldPosition(); };
    const Vec2 middle((inWorld(rightAnchor).x + inWorld(leftAnchor).x) / 2,
                      (inWorld(topAnchor).y + inWorld(bottomAnchor).y) / 2);
    background.object().worldPosition(middle);
    background.size(canvasSize + BgSizeOffset);
    painterSizeMark.worldPosition(middle);
}

Rect CanvasSetting::room() const {
    const auto place = [](const Ref<UiRect>& anchor) { return anchor->object().worldPosition(); };
    return {{place(leftAnchor).x, place(bottomAnchor).y}, {place(rightAnchor).x, place(topAnchor).y}};
}

}  // namespace game
