// Lays the light over the world that the camera on its object sees, below the interface.
#pragma once

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class ViewLight final : public Renderer {
 public:
    void OnCreate() override;
    void OnLateFrame() override;
    // After all that moves lamps.
    int latePriority() const override { return late::clipping + 1; }

    Rect worldBounds() const override { return camera().view(); }

 private:
    void Draw(Painter& painter) override;
    const Camera& camera() const { return Need<Camera>(); }

    // Null while it is the same everywhere.
    Ref<RenderTexture> light_;
    Color global_;
    bool isPrepared_ = false;
};

}  // namespace game
