// Keeps a picture of what a camera sees: the last screenshot, which can be cut, marked and saved.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/drawing/camera.h"

namespace game {

using namespace engine;

class PVCaptureHelper {
 public:
    // --- Taking one. The next one of the same size is the same texture.

    // What the main camera sees of these layers; -1 stands for its own. Null, with a log line, when there is
    // none. One that is not transparent is solid everywhere.
    static Ref<Texture> CaptureScreen(bool isTransparent, int cullingMask);
    static Ref<Texture> CaptureScreen(Camera& camera, bool isTransparent, int cullingMask);
    // Whether it is as large as the screen, or else how large.
    static void SetCaptureScreenParm(bool isfullscreen, Vec2 size);
    // Takes a picture file, or an address, instead; null when it can't be had within 3 seconds.
    static Ref<Texture> CaptureScreenFromFile(const std::string& fullPath);
    // Puts a part of what the camera saw in place of the whole. Null, with a log line, before any capture.
    static Ref<Texture> ClipCaptureScreenTexture(int x, int y, int w, int h, bool isTransparent);

    static Ref<Texture> GetLastScreenshotTexture2D();
    // What the camera drew into, whole.
    static Ref<RenderTexture> GetLastRenderTexture();
    // Frees the memory of both.
    static void ReleaseLastScreenshot();

    // --- Saving, as PNG files. One that came from a file is saved as it was there.

    // Says whether it is there now.
    static bool SaveLastScreenshot(const std::string& toFileNameFullPath);
    // Saves it in the temporary folder, and answers where; nothing when there is none.
    static std::optional<std::string> SaveLastScreenshot();
    // These two answer where the file is; nothing when it could not be written.
    static std::string SaveTextureToTemporaryFolderPath(Ref<Texture> texture);
    static std::string SaveTextureToDisk(Ref<Texture> texture, const std::string& fileNameFullPath);
    // For what need not be kept; with a "/" at its end.
    static std::string GetTemporaryFolderPath();

    // --- Watermarks

    using EventAppendWatermarkOver = std::function<void(Ref<Texture> resultTexture)>;

    // Shows the mark, and after so many seconds takes the screenshot anew with it. Until then the main camera
    // has that depth. A screenshot must be there before.
    static void AppendWatermarkTemplate(Ref<SceneObject> watermarkTemplate, EventAppendWatermarkOver callback,
                                        float waitTime, int cameraDepth);
    // Called once a frame, after all movement.
    static void LateUpdateAppendWatermark();
    // The first child that shows a picture; null when there is none.
    static SceneObject* GetWatermarkTemplateTexture(const SceneObject* watermarkTemplate);
};

}  // namespace game
