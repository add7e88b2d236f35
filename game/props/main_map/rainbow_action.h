// The rainbow over the town. It grows from its left end, stays for a while, and goes where it came to.
#pragma once

#include "engine/drawing/mesh_renderer.h"
#include "engine/motion/routine.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class RainbowAction final : public Component {
 public:
    Ref<MeshRenderer> mr;

    FIELDS(mr)

    void OnFirstFrame() override;

    // Shows it once, unless it is night. All in seconds.
    void ShowRainbow(float interval, float showTime, float fadeTime);

 private:
    Routine Show(float interval, float showTime, float fadeTime);
    // -1 is nothing, 1 all of it.
    float progress() const { return rainbowMat->GetFloat("_Progress"); }
    void progress(float part) { rainbowMat->Set("_Progress", part); }

    Ref<Material> rainbowMat;
    Ref<Sandbox::SandboxSlot> main_;
};

}  // namespace game
