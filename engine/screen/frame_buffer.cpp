#include "engine/screen/frame_buffer.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr GLbitfield everything = GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;

}  // namespace

FrameBuffer::FrameBuffer(int itsWidth, int itsHeight) : width(itsWidth), height(itsHeight) {
    glGenFramebuffers(1, &frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    const auto attach = [&](GLuint& buffer, GLenum place, GLenum format) {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorage(GL_RENDERBUFFER, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    };
    attach(color_, GL_COLOR_ATTACHMENT0, GL_RGBA8);
    attach(masks_, GL_STENCIL_ATTACHMENT, GL_STENCIL_INDEX8);
    glClearColor(0, 0, 0, 1);
    glClear(everything);
}

FrameBuffer::~FrameBuffer() {
    glDeleteFramebuffers(1, &frame_);
    glDeleteRenderbuffers(1, &color_);
    glDeleteRenderbuffers(1, &masks_);
}

void FrameBuffer::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glViewport(0, 0, width, height);
}

void FrameBuffer::Copy(const FrameBuffer& from, const Rect& pixels) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.frame_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame_);
    const glm::ivec2 min = pixels.min, max = pixels.max;
    glBlitFramebuffer(min.x, min.y, max.x, max.y, min.x, min.y, max.x, max.y, everything, GL_NEAREST);
}

}  // namespace engine
