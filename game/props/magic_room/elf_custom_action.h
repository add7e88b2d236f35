// The elf doesn't stay on the ground: wherever it is put down, it flies up.
#pragma once

#include <string>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class ElfCustomAction final : public Component,
                              public IFlies,
                              public ICustomActionAfterGround,
                              public ICustomActionDrag,
                              public ICustomActionSleep {
 public:
    std::string flySoundEventName;
    // How high it flies, above the middle of the view, and how many seconds it takes from there.
    float endPosY = 0, dur = 1;
    // Without one, it goes as all things do.
    Ref<Curve> easeCurve;

    FIELDS(flySoundEventName, endPosY, dur, easeCurve)

    void OnFirstFrame() override;
    void Fly(float curY) override;

    HEARS(StartCustomActionAfterGround)
    void EndCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        tween_.Kill();
    }
    void StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { tween_.Kill(); }
    void StartCustomActionSleep(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { tween_.Kill(); }

 private:
    Tween tween_;
};

}  // namespace game::Sandbox
