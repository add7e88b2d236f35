/*
 * Blends a finished picture with a map of its light and writes the outcome back into the same
 * picture. Execute builds the light in a texture of its own, blends the picture into it, and
 * copies that back, with bloom if it is enabled.
 */
#include "game/sandbox/light/mark_light_area_pass.h"

#include <utility>

#include "engine/base/log.h"

namespace game {

// The parameters are kept by reference: they must outlive the pass, and changes to them count from
// the next Execute on.
MarkLightAreaPass::MarkLightAreaPass(const PassParameters& parameters, Ref<Material> blitMaterial)
    : parameters_(parameters), blitMaterial_(std::move(blitMaterial)) {}

void MarkLightAreaPass::Execute(RenderTexture& picture, const Texture& lightDepth) {
    if (!blitMaterial_) {
        LogError(
            "Missing {0}. {1} render pass will not execute. Check for missing reference in the renderer "
            "resources.",
            "blitMaterial", "MarkLightAreaPass");
        return;
    }
    const Ref<Material> blend = MakePassMaterial("PAVEN/Internal/DepthLightBlend", 1, 0);
    blend->Set("_GlobalColor", parameters_.globalLightColor);
    blend->Set("_Intensity", parameters_.lightDensity);
    const Ref<RenderTexture> lit = RenderTexture::Create(picture.width(), picture.height());
    lit->Copy(lightDepth, blend.get());

    // These factors decide how the picture joins the light that is already in `lit`, so the light
    // has to be drawn there first.
    blitMaterial_->Set("_BlendSrc", static_cast<float>(parameters_.srcOpt));
    blitMaterial_->Set("_BlendDst", static_cast<float>(parameters_.dstOpt));
    lit->Copy(picture, blitMaterial_.get());

    const Ref<Material> apply = MakePassMaterial("PAVEN/Internal/ApplyBloom", 1, 0);
    // The alpha of the global colour sets the overall strength: 1 gives 2, and 0.5 gives 1.
    apply->Set("_GlobalIntensity", 2 * parameters_.globalLightColor.a);
    LightBloom bloom(parameters_);
    if (parameters_.enableBloom) bloom.Setup({picture.width(), picture.height()});
    apply->Set("_SourceTex", parameters_.enableBloom ? lit : nullptr);
    picture.Copy(parameters_.enableBloom ? bloom.Of(*lit) : *lit, apply.get());
    // The texture is made anew in each call, so it is given back here, after the last copy that
    // reads it.
    lit->Release();
}

}  // namespace game
