// Draws the light of all lamps that a camera sees, as a picture that multiplies the colours below it.
#pragma once

#include <functional>
#include <vector>

#include "engine/drawing/camera.h"
#include "game/sandbox/light/light_bloom.h"
#include "game/sandbox/light/light_object.h"

namespace game {

class RenderObjectPass {
 public:
    explicit RenderObjectPass(const PassParameters& parameters);
    ~RenderObjectPass();
    RenderObjectPass(const RenderObjectPass&) = delete;
    RenderObjectPass& operator=(const RenderObjectPass&) = delete;

    // Makes the targets as large as this camera wants them. They stay until it wants others.
    void Setup(const Camera& camera);
    // Draws what it sees now. False where no lamp shines: its light is the same everywhere then.
    bool Execute(const Camera& camera);
    // The light by which the whole view is multiplied.
    const Ref<RenderTexture>& result() const { return result_; }

    // Hands out the next picture of the lamps' light, or of a part of it: a rectangle from 0 0 to 1 1.
    void RequestRTInViewport(const Rect& rect, std::function<void(Ref<RenderTexture>)> onBlitOver);
    // While it is stopped, the light stays as it was.
    void SetupRendering(bool isStop);

    // Its targets: the colours of the light, how much of it there is, and what softens its edges.
    Ref<RenderTexture> attachment, lightDepth, blur;
    LightBloom bloom;

 private:
    void Configure();
    void HandOut();
    void Blur(const Camera& camera);

    const PassParameters& m_Paramters;
    Ref<Material> lightMaterial_, m_CombineLightMat, m_BlurMaterial;
    Ref<RenderTexture> result_;
    bool frozen_ = false;

    // What the result shows. While all of it stays, it is not drawn again.
    struct Shown {
        std::vector<LightObject::Light> lights;
        Rect view;
        Vec2 pixels{0, 0};
        PassParameters parameters;

        bool operator==(const Shown&) const = default;
    } shown_;

    Rect aimRect_;
    std::function<void(Ref<RenderTexture>)> onBlitOver_;
};

}  // namespace game
