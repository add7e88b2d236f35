// Makes a part of the world as large as what lies on a canvas.
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_scaler.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

class GameViewLayerScalar final : public Component {
 public:
    Ref<CanvasScaler> referenceCanvas;

    FIELDS(referenceCanvas)

    void OnCreate() override { Fit(); }
    void OnFirstFrame() override { Fit(); }

 private:
    void Fit() {
        if (referenceCanvas) object().localScale(referenceCanvas->object().localScale() * pixelsPerUnit);
    }
};

}  // namespace game::PVLibraryTarnUGUI
