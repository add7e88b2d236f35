#include "game/sandbox/light/light_2d_render_feature.h"

#include <utility>

namespace game {

SETTINGS(Light2DRenderFeature);

namespace {

// It is the only feature that the game has.
Ref<Asset> ReadFeature(std::string_view /*bytes*/, const std::string& path) {
    return Resources::Load<Light2DRenderFeature>(path);
}
ASSET(RenderFeature, ReadFeature, ".settings");

}  // namespace

void Light2DRenderFeature::Create() {
    instance_ = this;
    LightObject::settings(light2DSettings);
    m_RenderObjectPass = std::make_unique<RenderObjectPass>(parameters);
}

Ref<RenderTexture> Light2DRenderFeature::AddRenderPasses(const Camera& camera) {
    return m_RenderObjectPass && m_RenderObjectPass->Execute(camera) ? m_RenderObjectPass->result() : nullptr;
}

void Light2DRenderFeature::SetRenderScale(int width, int height) {
    parameters.Width = width;
    parameters.Height = height;
}

void Light2DRenderFeature::RequestRenderTextureInScreen(const Rect& rect,
                                                        std::function<void(Ref<RenderTexture>)> onBlitOver) {
    m_RenderObjectPass->RequestRTInViewport(rect, std::move(onBlitOver));
}

void Light2DRenderFeature::SetupRendering(bool isStop) { m_RenderObjectPass->SetupRendering(isStop); }

}  // namespace game
