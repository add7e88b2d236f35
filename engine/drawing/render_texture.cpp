#include "engine/drawing/render_texture.h"

#include <GLES3/gl3.h>

#include "engine/drawing/material.h"
#include "engine/drawing/painter.h"
#include "engine/screen/screen.h"

namespace engine {

Ref<RenderTexture> RenderTexture::Create(int width, int height) { return new RenderTexture(width, height); }

RenderTexture::RenderTexture(int width, int height) : Texture(Picture(width, height), true) {}

RenderTexture::~RenderTexture() { GiveUpPlace(); }

void RenderTexture::Clear(Color color) {
    if (!Screen::isOpen()) return;
    Painter::Get().Look(this, {{0, 0}, size()});
    Painter::Get().Clear(color);
}

void RenderTexture::Copy(const Texture& from, const Material* material) {
    static const Ref<Material>& replacing = *new Ref([] {
        Ref<Material> made = Material::Create();
        made->Set("_BlendSrc", 1);
        made->Set("_BlendDst", 0);
        return made;
    }());
    Draw({{0, 0}, size()}, from, {}, material ? material : replacing.get());
}

void RenderTexture::Draw(const Rect& rect, const Texture& texture, Color color, const Material* material) {
    Draw(CornersOf(rect, {}), texture, color, material);
}

void RenderTexture::Draw(const Corners& corners, const Texture& texture, Color color,
                         const Material* material) {
    if (!Screen::isOpen()) return;
    Painter& painter = Painter::Get();
    painter.Look(this, {{0, 0}, size()});
    material ? painter.Use(material, {}) : painter.Use();
    painter.Quad(texture, corners, {{0, 0}, {1, 1}}, color);
}

void RenderTexture::Release() {
    if (gone()) return;
    GiveUpPlace();
    Bury(*this);
}

void RenderTexture::Bind(bool withMasks) {
    const unsigned texture = place().texture;
    CountVersion();
    if (!frame_) {
        glGenFramebuffers(1, &frame_);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glViewport(0, 0, width(), height());
    if (!withMasks || masks_) return;
    glGenRenderbuffers(1, &masks_);
    glBindRenderbuffer(GL_RENDERBUFFER, masks_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, width(), height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, masks_);
    glClear(GL_STENCIL_BUFFER_BIT);
}

void RenderTexture::GiveUpPlace() const {
    Texture::GiveUpPlace();
    if (frame_) glDeleteFramebuffers(1, &frame_);
    if (masks_) glDeleteRenderbuffers(1, &masks_);
    frame_ = masks_ = 0;
}

}  // namespace engine
