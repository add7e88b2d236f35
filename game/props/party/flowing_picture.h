// Lets what a material draws on a picture flow, like spots of light or chocolate, as fast as its "_Speed"
// tells.
#pragma once

#include "engine/drawing/renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class FlowingPicture final : public Component {
 public:
    // What the picture throws on the wall. It turns along.
    Ref<SceneObject> thrown;

    FIELDS(thrown)

    void OnFrame() override;

 private:
    float way_ = 0;
};

}  // namespace game
