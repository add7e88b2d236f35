// Closes a cover around one element of the interface, to point it out. Sits on the cover, whose material has
// the shader "ShapeMask".
#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/graphic.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

class ShapeMaskAdapter final : public Component {
 public:
    // What stays uncovered.
    Ref<UiRect> target;
    // How far it has closed: at 0 nothing is covered, at 1 all but the target.
    float scale = 0;
    // Makes the hole larger or smaller than that.
    float size = 1;

    FIELDS(target, scale, size)

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    // Where an element lies on the canvas; empty without one.
    Rect OnCanvas(const UiRect& element) const;

    Ref<Graphic> graphic;
    Ref<Canvas> canvas;
    Ref<CanvasScaler> canvasScaler;
};

}  // namespace game::PVLibraryTarnUGUI
