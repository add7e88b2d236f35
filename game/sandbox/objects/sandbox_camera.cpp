#include "game/sandbox/objects/sandbox_camera.h"

namespace game::Sandbox {

COMPONENT(SandboxCamera, "Sandbox.SandboxCamera");

void SandboxCamera::OnCreate() {
    instance_ = this;
    camera().touchLayers = eventMask;
}

void SandboxCamera::Focus(SandboxObject& sandboxObject) {
    focusedObject_ = sandboxObject;
    const Rect seen = view();
    onFocus(sandboxObject, (Vec2(sandboxObject.object().worldPosition()) - seen.min) / seen.size());
}

void SandboxCamera::LoseFocus() {
    focusedObject_ = nullptr;
    onLoseFocus();
}

}  // namespace game::Sandbox
