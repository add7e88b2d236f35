// Lets the spots of light on a picture wander, as fast as its material's "_Speed" tells.
#pragma once

#include "engine/drawing/renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class WanderingLights final : public Component {
 public:
    // What the picture throws on the wall. It turns along.
    Ref<SceneObject> thrown;

    FIELDS(thrown)

    void OnFrame() override;

 private:
    float way_ = 0;
};

}  // namespace game
