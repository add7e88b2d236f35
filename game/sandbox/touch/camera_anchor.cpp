/*
 * Puts its object at the centre of the camera's view late in each frame, and leaves it alone while
 * there is no camera.
 */
#include "game/sandbox/touch/camera_anchor.h"

#include "game/sandbox/objects/sandbox_camera.h"

namespace game::Sandbox {

COMPONENT(CameraAnchor, "Sandbox.CameraAnchor");

void CameraAnchor::OnLateFrame() {
    if (const SandboxCamera* camera = SandboxCamera::instance())
        object().worldPosition(camera->view().center());
}

}  // namespace game::Sandbox
