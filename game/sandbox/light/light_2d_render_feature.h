// The light that lies over a whole page: day or night, and what lamps add to it.
#pragma once

#include <functional>
#include <memory>

#include "game/foundation/render_pipeline_asset.h"
#include "game/sandbox/light/light_object.h"
#include "game/sandbox/light/pass_parameters.h"
#include "game/sandbox/light/render_object_pass.h"

namespace game {

class Light2DRenderFeature final : public RenderFeature {
 public:
    // The one that was set up last; null before the first.
    static Light2DRenderFeature* Instance() { return instance_.get(); }

    Light2DSettings light2DSettings;
    PassParameters parameters;

    FIELDS(light2DSettings, parameters)

    Color globalLightColor() const { return parameters.globalLightColor; }
    void globalLightColor(Color color) { parameters.globalLightColor = color; }

    void Create() override;
    // Makes the light ready for what a camera sees now. Null where it is the same everywhere: the global
    // colour.
    Ref<RenderTexture> AddRenderPasses(const Camera& camera);
    // Gives the memory of its pictures free.
    void Dispose() { m_RenderObjectPass.reset(); }

    void SetRenderScale(int width, int height);
    void SetBlurStepEnable(bool enable) { parameters.enableBlur = enable; }
    // See RenderObjectPass.
    void RequestRenderTextureInScreen(const Rect& rect, std::function<void(Ref<RenderTexture>)> onBlitOver);
    void SetupRendering(bool isStop);

 private:
    static inline Ref<Light2DRenderFeature> instance_;

    std::unique_ptr<RenderObjectPass> m_RenderObjectPass;
};

}  // namespace game
