#include "game/sandbox/light/render_object_pass.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/drawing/painter.h"
#include "engine/screen/screen.h"
#include "game/sandbox/light/light_object.h"

namespace game {

namespace {

// Keeps a target that is already as large.
void Allocate(Ref<RenderTexture>& target, glm::ivec2 size) {
    if (target && target->size() == Vec2(size)) return;
    if (target) target->Release();
    target = RenderTexture::Create(size.x, size.y);
}

Ref<Material> MakeMaterial(const char* shader, float source, float below) {
    Ref<Material> material = Material::Create(shader);
    material->Set("_BlendSrc", source);
    material->Set("_BlendDst", below);
    return material;
}

}  // namespace

RenderObjectPass::RenderObjectPass(const PassParameters& parameters)
    : m_Paramters(parameters),
      lightMaterial_(MakeMaterial("", 5, 1)),
      m_CombineLightMat(MakeMaterial("PAVEN/Internal/CombineLight", 1, 0)),
      m_BlurMaterial(MakeMaterial("PAVEN/Internal/BlurPass", 5, 10)),
      m_BloomMaterial(MakeMaterial("PAVEN/Internal/Bloom", 1, 1)),
      m_ApplyBoomMaterial(MakeMaterial("PAVEN/Internal/ApplyBloom", 1, 1)) {}

void RenderObjectPass::Dispose() {
    for (Ref<RenderTexture>* target : {&attachment, &lightDepth, &blur, &result_, &tempColorRT})
        if (*target) (*target)->Release();
    for (const Ref<RenderTexture>& target : textures)
        if (target) target->Release();
}

void RenderObjectPass::Setup(const Camera& camera) {
    if (frozen_) return;
    const Vec2 screen = Screen::size();
    const glm::ivec2 size = camera.target
                                ? glm::ivec2(camera.target->size())
                                : glm::ivec2(m_Paramters.Height * screen.x / screen.y, m_Paramters.Height);
    for (Ref<RenderTexture>* target : {&attachment, &lightDepth, &result_}) Allocate(*target, size);

    // What is too small has neither all levels nor soft edges.
    glm::ivec2 level = size;
    for (int i = 0; i < m_Paramters.iterations; i++) {
        if (level.y < 4) return;
        Allocate(textures.at(i), level /= 2);
    }
    Allocate(blur, size / 4);
}

void RenderObjectPass::Configure() {
    m_CombineLightMat->Set("_GlobalColor", m_Paramters.globalLightColor);
    m_CombineLightMat->Set("_LightIntensity", m_Paramters.lightDensity);
    m_BloomMaterial->Set("_Filter", m_Paramters.Filter());
    m_BloomMaterial->Set("_BloomIntensity", m_Paramters.GammaToLinearSpaceIntensity());
    m_BlurMaterial->Set("_BlurStrength", m_Paramters.blurStrength);
    m_BlurMaterial->Set("_BlurStep", m_Paramters.blurStep);
    m_ApplyBoomMaterial->Set("_BloomIntensity", m_Paramters.intensity);
}

bool RenderObjectPass::Execute(const Camera& camera) {
    if (frozen_) return true;
    const auto lights = LightObject::SeenBy(camera, m_Paramters.layerMask);
    if (lights.empty()) return false;

    Setup(camera);
    Configure();
    Painter& painter = Painter::Get();
    for (const Ref<RenderTexture>& target : {attachment, lightDepth}) {
        painter.Look(target.get(), camera.view());
        painter.Clear({0, 0, 0, 0});
        painter.Use(lightMaterial_.get(), {});
        for (const LightObject* light : lights)
            light->Draw(painter, target == attachment ? light->color : Color{1, 1, 1, light->color.a});
    }
    if (onBlitOver_) HandOut();
    if (m_Paramters.enableBlur && blur) Blur(camera);
    const RenderTexture& light = m_Paramters.enableBloom && textures[0] ? Bloom() : *lightDepth;
    m_CombineLightMat->Set("_ViewTex", attachment);
    result_->Copy(light, m_CombineLightMat.get());
    return true;
}

void RenderObjectPass::Blur(const Camera& camera) {
    const Vec2 pixels = camera.target ? camera.target->size() : Screen::size();
    blur->Copy(*attachment);
    m_BlurMaterial->Set("_ClipTex", lightDepth);
    m_BlurMaterial->Set("_RenderScale", static_cast<float>(m_Paramters.Height) / pixels.y);
    attachment->Copy(*blur, m_BlurMaterial.get());
}

const RenderTexture& RenderObjectPass::Bloom() {
    // What the material does with a level.
    enum Step { Prefilter, Down, Up };
    const auto blit = [&](const RenderTexture& from, RenderTexture& to, Step step) {
        if (step != Up) to.Clear();
        m_BloomMaterial->Set("_Step", static_cast<float>(step));
        to.Copy(from, m_BloomMaterial.get());
    };
    int levels = 0;
    while (levels < m_Paramters.iterations && textures[levels]) levels++;

    blit(*lightDepth, *textures[0], Prefilter);
    for (int i = 1; i < levels; i++) blit(*textures[i - 1], *textures[i], Down);
    for (int i = levels - 2; i >= 0; i--) blit(*textures[i + 1], *textures[i], Up);
    textures[0]->Copy(*lightDepth, m_ApplyBoomMaterial.get());
    return *textures[0];
}

void RenderObjectPass::RequestRTInViewport(const Rect& rect,
                                           std::function<void(Ref<RenderTexture>)> onBlitOver) {
    aimRect_ = rect;
    onBlitOver_ = std::move(onBlitOver);
}

void RenderObjectPass::HandOut() {
    const Vec2 size = attachment->size(), begin = aimRect_.min * size;
    const Ref<RenderTexture> aim =
        RenderTexture::Create(aimRect_.size().x * size.x, aimRect_.size().y * size.y);
    aim->Draw({-begin, size - begin}, *attachment, {}, lightMaterial_.get());
    std::exchange(onBlitOver_, nullptr)(aim);
}

void RenderObjectPass::SetupRendering(bool isStop) {
    if (isStop && result_) {
        Allocate(tempColorRT, result_->size());
        tempColorRT->Copy(*result_);
    }
    frozen_ = isStop && result_;
}

}  // namespace game
