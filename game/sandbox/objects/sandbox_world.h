// The world of a page: all that lies free or is carried is a child of its object. Fingers that meet nothing
// else meet the world.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/corners.h"
#include "engine/pointer/handlers.h"

namespace game::Sandbox {

using namespace engine;

class SandboxWorld final : public Component,
                           public HandlesBeginDrag,
                           public HandlesDrag,
                           public HandlesEndDrag,
                           public HandlesClick {
 public:
    // That of the current scene; null when it has none.
    static SandboxWorld* instance() { return instance_.get(); }

    Event<PointerEvent&> onBeginDrag, onDrag, onEndDrag, onPointerClick;

    // Bottom left, top left, top right, bottom right.
    Corners worldCorners() const;

    void OnCreate() override { instance_ = this; }
    void OnBeginDrag(PointerEvent& event) override { onBeginDrag(event); }
    void OnDrag(PointerEvent& event) override { onDrag(event); }
    void OnEndDrag(PointerEvent& event) override { onEndDrag(event); }
    void OnPointerClick(PointerEvent& event) override { onPointerClick(event); }

 private:
    static inline Ref<SandboxWorld> instance_;
};

// Makes the rectangle of its object as large as the view.
class SandboxWorldCanvasAdapter final : public Component {
 public:
    void OnCreate() override;
};

}  // namespace game::Sandbox
