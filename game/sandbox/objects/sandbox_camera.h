// The eye that looks at the sandbox world, and what it watches while something is carried.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/camera.h"
#include "engine/scene/component.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class SandboxCamera final : public Component {
 public:
    // That of the current scene; null when it has none.
    static SandboxCamera* instance() { return instance_.get(); }

    // The layers on which fingers feel things through it.
    uint32_t eventMask = 1u << SandboxLayer::Default | 1u << static_cast<int>(Layer::UI);

    FIELDS(eventMask)

    void OnCreate() override;

    Camera& camera() const { return Need<Camera>(); }
    // What it sees of the world.
    Rect view() const { return camera().view(); }

    // What it follows; null most of the time.
    SandboxObject* focusedObject() const { return focusedObject_.get(); }
    // The second is where the object lies in the view, from 0 0 at the bottom left to 1 1 at the top right.
    Event<SandboxObject&, Vec2> onFocus;
    Event<> onLoseFocus;
    void Focus(SandboxObject& sandboxObject);
    void LoseFocus();

 private:
    static inline Ref<SandboxCamera> instance_;

    Ref<SandboxObject> focusedObject_;
};

}  // namespace game::Sandbox
