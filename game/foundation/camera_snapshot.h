// Takes photos with the camera on its object.
#pragma once

#include "engine/drawing/camera.h"

namespace game {

using namespace engine;

class CameraSnapshot final : public Component {
 public:
    // The layers that are on the photos.
    uint32_t cullingMask = ~0u;
    // Are the photos as large as the screen, or have they a size of their own? Without a width they have the
    // screen's shape.
    bool renderTextureSizeFollowScreen = true;
    int renderTextureWidth = 0, renderTextureHeight = 0;

    FIELDS(cullingMask, renderTextureSizeFollowScreen, renderTextureWidth, renderTextureHeight)

    // The last photo. It stays the same texture until its size is set.
    Ref<RenderTexture> renderTexture();
    void SetRenderTextureSize(int width, int height);
    // Takes the size that the screen has now.
    void SetRenderTextureSizeFollowScreen();

    // Takes one.
    void Snap();

    void OnDestroy() override { Replace({}); }

 private:
    void Replace(Ref<RenderTexture> texture);

    Ref<RenderTexture> renderTexture_;
};

}  // namespace game
