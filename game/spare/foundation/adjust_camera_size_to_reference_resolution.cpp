/*
 * Sets the camera's size once, on creation; later changes of the screen are not followed.
 */
#include "game/spare/foundation/adjust_camera_size_to_reference_resolution.h"

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game {

COMPONENT(AdjustCameraSizeToReferenceResolution, "AdjustCameraSizeToReferenceResolution");

void AdjustCameraSizeToReferenceResolution::OnCreate() {
    const Vec2 screen = Screen::size();
    // Matching a width of 1920 on a 2400x1080 screen gives 1920 * 1080 / 2400 = 864.
    const float height = matchWidth ? referenceResolution.x * screen.y / screen.x : referenceResolution.y;
    Need<Camera>().size = height / pixelsPerUnit / 2;
}

}  // namespace game
