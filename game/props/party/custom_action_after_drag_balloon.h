// A bunch of balloons, whose sticks bend while it is carried.
#pragma once

#include "game/props/party/hard_stick.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_renderer_clipper.h"

namespace game::Sandbox {

class CustomActionAfterDragBalloon final : public Component,
                                           public ICustomActionDrag,
                                           public IRendererClipper {
 public:
    // Those whose balloons are left.
    std::vector<Ref<HardStick>> Sticks;

    FIELDS(Sticks)

    void OnFirstFrame() override;
    void OnDestroy() override;

    void StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { BeginDrag(true); }
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { BeginDrag(false); }

    Rect GetRendererRect() const override;
    void Cull(const Rect& clipRect, bool valid) override;

 private:
    void BeginDrag(bool begins) const;
};

}  // namespace game::Sandbox
