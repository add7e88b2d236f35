#include "game/foundation/camera_snapshot.h"

#include <utility>

#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game {

COMPONENT(CameraSnapshot, "CameraSnapshot");

Ref<RenderTexture> CameraSnapshot::renderTexture() {
    if (renderTexture_) return renderTexture_;
    if (renderTextureSizeFollowScreen) {
        SetRenderTextureSizeFollowScreen();
    } else {
        const Vec2 screen = Screen::size();
        const float width = static_cast<float>(renderTextureHeight) * screen.x / screen.y;
        SetRenderTextureSize(renderTextureWidth > 0 ? renderTextureWidth : static_cast<int>(width),
                             renderTextureHeight);
    }
    return renderTexture_;
}

void CameraSnapshot::SetRenderTextureSize(int width, int height) {
    renderTextureWidth = width;
    renderTextureHeight = height;
    renderTextureSizeFollowScreen = false;
    Replace(RenderTexture::Create(width, height));
}

void CameraSnapshot::SetRenderTextureSizeFollowScreen() {
    const Vec2 screen = Screen::size();
    SetRenderTextureSize(static_cast<int>(screen.x), static_cast<int>(screen.y));
    renderTextureSizeFollowScreen = true;
}

void CameraSnapshot::Snap() { Need<Camera>().DrawInto(*renderTexture(), cullingMask); }

void CameraSnapshot::Replace(Ref<RenderTexture> texture) {
    std::swap(renderTexture_, texture);
    if (texture) texture->Release();
}

}  // namespace game
