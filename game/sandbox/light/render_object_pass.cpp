/*
 * Draws the lamps that a camera sees into two targets, one with their colours and one with just
 * their strength, and combines both into the result. Execute gathers the lights, compares them
 * with what was drawn last, and sets up targets and materials only if something differs or a
 * picture was requested. A requested picture is handed out before the edges are blurred. While
 * frozen, the last result stays in use.
 */
#include "game/sandbox/light/render_object_pass.h"

#include <utility>

#include "engine/drawing/painter.h"
#include "engine/screen/screen.h"

namespace game {

// A camera without a target draws to the screen, so the size of that counts.
static Vec2 PixelsOf(const Camera& camera) { return camera.target ? camera.target->size() : Screen::size(); }

RenderObjectPass::RenderObjectPass(const PassParameters& parameters)
    : bloom(parameters),
      m_Paramters(parameters),
      lightMaterial_(MakePassMaterial("", 5, 1)),
      m_CombineLightMat(MakePassMaterial("PAVEN/Internal/CombineLight", 1, 0)),
      m_BlurMaterial(MakePassMaterial("PAVEN/Internal/BlurPass", 5, 10)) {}

RenderObjectPass::~RenderObjectPass() {
    for (Ref<RenderTexture>* target : {&attachment, &lightDepth, &blur, &result_})
        if (*target) (*target)->Release();
}

void RenderObjectPass::Setup(const Camera& camera) {
    if (frozen_) return;
    const Vec2 screen = Screen::size();
    // Without a target the height is fixed and the width follows the screen: 270 on a screen of
    // 1920 by 1080 gives 480 by 270. The blur then gets 120 by 67.
    const glm::ivec2 size = camera.target
                                ? glm::ivec2(camera.target->size())
                                : glm::ivec2(m_Paramters.Height * screen.x / screen.y, m_Paramters.Height);
    for (Ref<RenderTexture>* target : {&attachment, &lightDepth, &result_}) Allocate(*target, size);

    // Too small a light has no soft edges.
    if (bloom.Setup(size)) Allocate(blur, size / 4);
}

void RenderObjectPass::Configure() {
    m_CombineLightMat->Set("_GlobalColor", m_Paramters.globalLightColor);
    m_CombineLightMat->Set("_LightIntensity", m_Paramters.lightDensity);
    m_BlurMaterial->Set("_BlurStrength", m_Paramters.blurStrength);
    m_BlurMaterial->Set("_BlurStep", m_Paramters.blurStep);
}

bool RenderObjectPass::Execute(const Camera& camera) {
    if (frozen_) return true;
    Shown now{LightObject::SeenBy(camera, m_Paramters.layerMask), camera.view(), PixelsOf(camera),
              m_Paramters};
    // What was shown last is not forgotten here. If the same lights come back to the same view,
    // the old result still fits and is used again. A requested picture keeps waiting too.
    if (now.lights.empty()) return false;
    // A waiting request forces a new drawing even if nothing has changed, since HandOut is called
    // further down.
    if (now == shown_ && !onBlitOver_) return true;
    shown_ = std::move(now);

    Setup(camera);
    Configure();
    Painter& painter = Painter::Get();
    // Both targets get the same shapes. The second takes white with the lamp's alpha, so it holds
    // strength without colour.
    for (const Ref<RenderTexture>& target : {attachment, lightDepth}) {
        painter.Look(target.get(), camera.view());
        painter.Clear({0, 0, 0, 0});
        painter.Use(lightMaterial_.get(), {});
        for (const auto& [texture, uv, corners, color] : shown_.lights)
            painter.Quad(*texture, corners, uv, target == attachment ? color : Color{1, 1, 1, color.a});
    }
    // This must come before Blur, which overwrites the attachment with its softened copy.
    if (onBlitOver_) HandOut();
    if (m_Paramters.enableBlur && blur) Blur(camera);
    const RenderTexture& light = m_Paramters.enableBloom ? bloom.Of(*lightDepth) : *lightDepth;
    m_CombineLightMat->Set("_ViewTex", attachment);
    result_->Copy(light, m_CombineLightMat.get());
    return true;
}

void RenderObjectPass::Blur(const Camera& camera) {
    // A texture is not read while it is written, so the colours go to the smaller target first and
    // come back softened from there.
    blur->Copy(*attachment);
    m_BlurMaterial->Set("_ClipTex", lightDepth);
    // The height of the light relative to that of the view: 270 for 1080 pixels is 0.25.
    m_BlurMaterial->Set("_RenderScale", static_cast<float>(m_Paramters.Height) / PixelsOf(camera).y);
    attachment->Copy(*blur, m_BlurMaterial.get());
}

void RenderObjectPass::RequestRTInViewport(const Rect& rect,
                                           std::function<void(Ref<RenderTexture>)> onBlitOver) {
    aimRect_ = rect;
    onBlitOver_ = std::move(onBlitOver);
}

void RenderObjectPass::HandOut() {
    // The whole attachment is drawn, shifted so that the wanted part begins at 0. For 0.25 to 0.75
    // of 480 by 270, the new texture has 240 by 135 pixels and the drawing begins at -120, -67.5.
    const Vec2 size = attachment->size(), begin = aimRect_.min * size;
    const Ref<RenderTexture> aim =
        RenderTexture::Create(aimRect_.size().x * size.x, aimRect_.size().y * size.y);
    aim->Draw(Rect{-begin, size - begin}, *attachment, {}, lightMaterial_.get());
    // The request is cleared before the call, so that the receiver can ask for another picture
    // without losing that request.
    std::exchange(onBlitOver_, nullptr)(aim);
}

// Stopping has no effect until there is a result to keep, as Execute would otherwise report light
// that was never drawn.
void RenderObjectPass::SetupRendering(bool isStop) { frozen_ = isStop && result_; }

}  // namespace game
