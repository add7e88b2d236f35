// Fits the sheet behind the dress into the room that the pens leave, on every screen.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class UiRect;
}

namespace game {

using namespace engine;

class CanvasSetting final : public Component {
 public:
    // How much larger than that room the sheet is.
    static constexpr Vec2 BgSizeOffset{0, 1168};

    // Each marks an edge of the room.
    Ref<UiRect> leftAnchor, rightAnchor, topAnchor, bottomAnchor;
    FIELDS(leftAnchor, rightAnchor, topAnchor, bottomAnchor)

    // The mark that shows how large a brush is goes to the middle, too.
    void SetCanvas(UiRect& background, SceneObject& painterSizeMark);
    Vec2 GetCanvasSize() const { return canvasSize; }
    // The same in the world.
    Rect room() const;

 private:
    Vec2 canvasSize{0, 0};
};

}  // namespace game
