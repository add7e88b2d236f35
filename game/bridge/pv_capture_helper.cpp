/*
 * Keeps one last capture in shared state: a render target that a camera draws into, and a texture
 * cut from its pixels. A clip is cut anew from the render target, while a picture file fills only
 * the texture and leaves its bytes for saving unchanged. A watermark takes several frames:
 * AppendWatermarkTemplate shows it, then LateUpdateAppendWatermark counts down, draws again and
 * calls back. Callers get the shared texture itself, so a later capture can change or bury what
 * they hold.
 */
#include "game/bridge/pv_capture_helper.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/network/web_request.h"
#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"
#include "engine/ui/image.h"
#include "engine/ui/raw_image.h"
#include "game/bridge/writable_files.h"

namespace game {

namespace {

// Never destroyed: textures can't outlive the GPU.
struct State {
    Ref<RenderTexture> render;
    Ref<Texture> texture;
    // Set by each camera capture or clip and read by Cut, so a watermark drawn later follows the
    // latest choice.
    bool isTransparent = false;
    // The file that it came from, whole; empty when a camera drew it.
    std::string file;

    bool isCapFullScreen = true;
    // Counts only while isCapFullScreen is false.
    Vec2 capSize{0, 0};

    // The watermark.
    bool needAppendWatermark = false;
    // The second value is the main camera's own depth, held here while the mark is shown.
    float waitTime = 1, uiCameraDepth = 0;
    Ref<SceneObject> curWatermarkTemp;
    PVCaptureHelper::EventAppendWatermarkOver onAppendWatermarkOver;

    void HideWatermark() {
        if (curWatermarkTemp) curWatermarkTemp->active(false);
        curWatermarkTemp = nullptr;
    }
};
State& last = *new State;

// Takes a rectangle out of what was drawn. What lies beyond that stays clear.
Picture Cut(int x, int y, int width, int height) {
    Picture cut(width, height);
    const Picture all = last.render->Read();
    // The rectangle may start below zero or reach past the edge; only the overlap is copied. With
    // x = -10, width = 100 and a drawing 50 wide, columns 10 to 59 receive the drawing's columns 0
    // to 49.
    const int left = std::max(0, -x), right = std::min(width, all.width - x);
    for (int row = std::max(0, -y); row < std::min(height, all.height - y); row++)
        for (int column = left; column < right; column++) cut.At(column, row) = all.At(x + column, y + row);
    // Done after the copying and over all pixels, so on a solid picture the parts beyond the
    // drawing become opaque, too.
    if (!last.isTransparent)
        for (Color32& pixel : cut.pixels) pixel.a = 255;
    return cut;
}

// The reference itself is not reset; Take makes a new texture only if the buried one tests as
// null.
void ForgetTexture() {
    if (last.texture) Bury(*last.texture);
}

void Take(Picture picture) {
    // Another size buries the old texture, so callers should use the one returned last and not one
    // kept from before.
    if (last.texture && last.texture->size() != Vec2(picture.width, picture.height)) ForgetTexture();
    if (last.texture) {
        last.texture->Write(std::move(picture));
    } else {
        last.texture = Texture::Create(std::move(picture));
    }
}

bool HasCapture() {
    // Both are needed, since Cut reads the render target; a texture that came from a file is not
    // enough.
    if (last.render && last.texture) return true;
    LogError("Please use CaptureScreen before call me!");
    return false;
}

}  // namespace

Ref<Texture> PVCaptureHelper::CaptureScreen(bool isTransparent, int cullingMask) {
    // Without a main camera the earlier capture stays as it was.
    if (Camera* camera = Camera::Main()) return CaptureScreen(*camera, isTransparent, cullingMask);
    Log("QNUtils CaptureScreen: not found the mainCamera.");
    return nullptr;
}

Ref<Texture> PVCaptureHelper::CaptureScreen(Camera& camera, bool isTransparent, int cullingMask) {
    const Vec2 size = last.isCapFullScreen ? Screen::size() : last.capSize;
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    // Otherwise SaveLastScreenshot would write the bytes of an earlier picture file in place of
    // this capture.
    last.file.clear();
    last.isTransparent = isTransparent;
    if (!last.render) last.render = RenderTexture::Create(width, height);
    // An existing render target takes on the new size by being written with a blank picture, so
    // those who hold it keep the same object.
    if (last.render->size() != Vec2(width, height)) last.render->Write(Picture(width, height));
    // As a mask, -1 would mean every layer, but here it selects the camera's own, so it can't be
    // used to ask for all of them.
    camera.DrawInto(*last.render, cullingMask == -1 ? camera.layers : static_cast<uint32_t>(cullingMask));
    Take(Cut(0, 0, width, height));
    return last.texture;
}

void PVCaptureHelper::SetCaptureScreenParm(bool isfullscreen, Vec2 size) {
    last.isCapFullScreen = isfullscreen;
    last.capSize = size;
}

Ref<Texture> PVCaptureHelper::CaptureScreenFromFile(const std::string& fullPath) {
    // The old capture goes before the loading starts, so a failure leaves no earlier picture that
    // could pass for the new one.
    ReleaseLastScreenshot();
    last.file.clear();
    const WebRequest request({.url = IsAddress(fullPath) ? fullPath : "file://" + fullPath});
    if (!request.Wait(3) || !request.error().empty()) return nullptr;
    RunGuarded(nullptr, fullPath, [&] {
        // Decoding comes before the bytes are kept: if it throws, last.file stays empty and is not
        // saved as a picture.
        Take(Picture::Decode(request.body()));
        last.file = request.body();
    });
    return last.texture;
}

Ref<Texture> PVCaptureHelper::ClipCaptureScreenTexture(int x, int y, int w, int h, bool isTransparent) {
    if (!HasCapture()) return nullptr;
    last.isTransparent = isTransparent;
    // Buried even when the size would fit. The cut reads the render target, so x and y of a second
    // clip count from the whole drawing again, not from the first clip.
    ForgetTexture();
    Take(Cut(x, y, w, h));
    return last.texture;
}

Ref<Texture> PVCaptureHelper::GetLastScreenshotTexture2D() { return last.texture; }

Ref<RenderTexture> PVCaptureHelper::GetLastRenderTexture() { return last.render; }

void PVCaptureHelper::ReleaseLastScreenshot() {
    if (last.render) last.render->Release();
    ForgetTexture();
}

// --- Saving

bool PVCaptureHelper::SaveLastScreenshot(const std::string& toFileNameFullPath) {
    if (!last.file.empty()) return WriteFile(toFileNameFullPath, last.file);
    return last.texture && !SaveTextureToDisk(last.texture, toFileNameFullPath).empty();
}

std::optional<std::string> PVCaptureHelper::SaveLastScreenshot() {
    // The name is fixed, so a caller who wants to keep the file must copy it before the next save.
    const std::string file = GetTemporaryFolderPath() + "screenshot.png";
    return SaveLastScreenshot(file) ? std::optional(file) : std::nullopt;
}

std::string PVCaptureHelper::SaveTextureToTemporaryFolderPath(Ref<Texture> texture) {
    return SaveTextureToDisk(texture, GetTemporaryFolderPath() + "temptexture.png");
}

std::string PVCaptureHelper::SaveTextureToDisk(Ref<Texture> texture, const std::string& fileNameFullPath) {
    return WriteFile(fileNameFullPath, texture->Read().EncodePng()) ? fileNameFullPath : "";
}

std::string PVCaptureHelper::GetTemporaryFolderPath() {
    return PAVEN::WritableFiles::GetCachesFolderPath("Temporary");
}

// --- Watermarks

void PVCaptureHelper::AppendWatermarkTemplate(Ref<SceneObject> watermarkTemplate,
                                              EventAppendWatermarkOver callback, float waitTime,
                                              int cameraDepth) {
    last.HideWatermark();
    // Without a capture the callback is dropped and never called. One still waiting from an
    // earlier call is replaced in either case.
    last.needAppendWatermark = HasCapture();
    last.onAppendWatermarkOver = last.needAppendWatermark ? std::move(callback) : nullptr;
    last.waitTime = last.needAppendWatermark ? waitTime : 0;
    if (!last.needAppendWatermark) return;
    last.curWatermarkTemp = watermarkTemplate;
    watermarkTemplate->active(true);
    if (Camera* camera = Camera::Main())
        last.uiCameraDepth = std::exchange(camera->depth, static_cast<float>(cameraDepth));
}

void PVCaptureHelper::LateUpdateAppendWatermark() {
    if (!last.needAppendWatermark) return;
    // With a wait of 0.05 and frames of 0.02 seconds, three calls count down to -0.01 and the
    // fourth draws. Even a wait of 0 lets the first call pass, so the mark gets a frame to appear
    // in.
    if (last.waitTime >= 0) {
        last.waitTime -= Clock::Delta();
        return;
    }
    // Cleared whatever happens next: if the camera or the capture is gone, the callback still
    // comes, with the texture as it is.
    last.needAppendWatermark = false;
    Camera* camera = Camera::Main();
    if (camera) camera->depth = last.uiCameraDepth;
    if (camera && last.render && last.texture) {
        camera->DrawInto(*last.render, camera->layers);
        // Cut to the texture's present size, so Take writes into that same texture and its holders
        // see the mark.
        Take(Cut(0, 0, last.texture->width(), last.texture->height()));
    }
    last.HideWatermark();
    if (last.onAppendWatermarkOver) last.onAppendWatermarkOver(last.texture);
}

SceneObject* PVCaptureHelper::GetWatermarkTemplateTexture(const SceneObject* watermarkTemplate) {
    if (!watermarkTemplate) return nullptr;
    // Does not go down into the children of children.
    for (SceneObject* child : watermarkTemplate->children())
        if (child->Get<Image>() || child->Get<RawImage>()) return child;
    return nullptr;
}

}  // namespace game
