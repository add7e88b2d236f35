// Lets a thing show only inside, or only outside, the masks of what holds it: a cup in a cupboard, a fish in
// its tank.
#pragma once

#include "engine/drawing/renderer.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class SandboxObjectMaskable final : public Component {
 public:
    // That of a thing, which gets one when it has none.
    static SandboxObjectMaskable& GetMaskable(SandboxObject& obj) {
        return *obj.object().GetOrAdd<SandboxObjectMaskable>();
    }

    MaskMode maskInteraction() const { return maskInteraction_; }
    // For all that it is drawn with. force: also when nothing changes. recursive: also for all that it holds.
    void SetMask(MaskMode interaction, bool force, bool recursive);

 private:
    // Does it belong to something in a slot, which has a mask of its own?
    bool IsHeld(const SceneObject& part) const;

    MaskMode maskInteraction_ = MaskMode::None;
};

}  // namespace game::Sandbox
