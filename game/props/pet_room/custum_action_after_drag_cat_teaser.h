// The cat teaser: its stick wobbles while it is carried, and comes to rest with it.
#pragma once

#include "game/props/pet_room/soft_stick.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_renderer_clipper.h"

namespace game::Sandbox {

class CustumActionAfterDragCatTeaser final : public Component,
                                             public ICustomActionDrag,
                                             public IRendererClipper {
 public:
    Ref<SoftStick> softStickObj;

    FIELDS(softStickObj)

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

    HEARS(StartCustomActionDrag)
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        _curveEnable = false;
    }

    Rect GetRendererRect() const override;
    void Cull(const Rect& clipRect, bool valid) override;

 private:
    bool _curveEnable = false;
    // Where it was in the last frame.
    Vec2 curPos{0, 0};
};

}  // namespace game::Sandbox
