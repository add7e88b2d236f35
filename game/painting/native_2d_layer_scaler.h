// Makes a layer of the world as large as a canvas of the interface that lies over it.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

struct Native2DLayerScaler final : Component {
    Ref<SceneObject> referenceCanvas;
    FIELDS(referenceCanvas)

    void OnFirstFrame() override;
};

}  // namespace game
