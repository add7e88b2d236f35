// Draws the light of all lamps that a camera sees, as a picture that multiplies the colours below it.
#pragma once

#include <array>
#include <functional>

#include "engine/drawing/camera.h"
#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"
#include "game/sandbox/light/pass_parameters.h"

namespace game {

class RenderObjectPass {
 public:
    explicit RenderObjectPass(const PassParameters& parameters);
    ~RenderObjectPass() { Dispose(); }
    RenderObjectPass(const RenderObjectPass&) = delete;
    RenderObjectPass& operator=(const RenderObjectPass&) = delete;

    // Makes the targets as large as this camera wants them. They stay until it wants others.
    void Setup(const Camera& camera);
    // Draws what it sees now. False where no lamp shines: its light is the same everywhere then.
    bool Execute(const Camera& camera);
    // The light by which the whole view is multiplied.
    const Ref<RenderTexture>& result() const { return frozen_ ? tempColorRT : result_; }
    void Dispose();

    // Hands out the next picture of the lamps' light, or of a part of it: a rectangle from 0 0 to 1 1.
    void RequestRTInViewport(const Rect& rect, std::function<void(Ref<RenderTexture>)> onBlitOver);
    // While it is stopped, the light stays as it was.
    void SetupRendering(bool isStop);

    // --- Its targets: the colours of the light, and how much of it there is

    Ref<RenderTexture> attachment, lightDepth;
    // For softer edges, and for what glows: each half as large as the one before.
    Ref<RenderTexture> blur;
    std::array<Ref<RenderTexture>, 16> textures;

 private:
    void Configure();
    void HandOut();
    void Blur(const Camera& camera);
    // What glows, and the light itself.
    const RenderTexture& Bloom();

    const PassParameters& m_Paramters;
    Ref<Material> lightMaterial_, m_CombineLightMat, m_BlurMaterial, m_BloomMaterial, m_ApplyBoomMaterial;
    Ref<RenderTexture> result_, tempColorRT;
    bool frozen_ = false;

    Rect aimRect_;
    std::function<void(Ref<RenderTexture>)> onBlitOver_;
};

}  // namespace game
