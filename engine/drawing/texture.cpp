#include "engine/drawing/texture.h"

#include <algorithm>
#include <exception>
#include <utility>

#include <GLES3/gl3.h>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/drawing/dyn_file.h"
#include "engine/drawing/painter.h"

namespace engine {

namespace {

Ref<Asset> ReadTexture(std::string_view bytes, const std::string& path) {
    return Texture::Create(ComingPicture(path.ends_with(".dyn") ? DynFile::Read(bytes).png : bytes));
}
ASSET(Texture, ReadTexture, ".dyn", ".png", ".jpg", ".jpeg");

}  // namespace

Ref<Texture> Texture::Create(Picture picture) { return new Texture(std::move(picture)); }
Ref<Texture> Texture::Create(ComingPicture picture) { return new Texture(std::move(picture)); }

Texture::Texture(Picture picture, bool alone)
    : width_(picture.width), height_(picture.height), alone_(alone), picture_(std::move(picture)) {}

Texture::Texture(ComingPicture picture)
    : width_(picture.width()), height_(picture.height()), alone_(false), coming_(std::move(picture)) {}

Texture::~Texture() { Texture::GiveUpPlace(); }

void Texture::filter(Filter filter) {
    if (filter == filter_) return;
    filter_ = filter;
    Settle();
}

void Texture::wrap(Wrap wrap) {
    if (wrap == wrap_) return;
    wrap_ = wrap;
    Settle();
}

void Texture::Settle() {
    if (spot_.page) {
        LeaveGpu();
    } else if (place_.texture) {
        Painter::Finish();
        SetSampling();
        CountVersion();
    }
}

void Texture::Arrive() const {
    if (!coming_) return;
    try {
        picture_ = coming_.Take();
    } catch (const std::exception& reason) {
        LogError("{} is damaged: {}", path, reason.what());
        picture_ = Picture(width_, height_);
    }
}

Picture Texture::Read() const { return Read({{0, 0}, size()}); }

Picture Texture::Read(const Rect& part) const {
    const int left = std::clamp(static_cast<int>(part.min.x), 0, width_),
              bottom = std::clamp(static_cast<int>(part.min.y), 0, height_),
              right = std::clamp(static_cast<int>(part.max.x), left, width_),
              top = std::clamp(static_cast<int>(part.max.y), bottom, height_);
    Picture read(right - left, top - bottom);
    if (!place_.texture) {
        Arrive();
        // A part of no size, or what nobody has painted yet.
        if (read.pixels.empty() || picture_.pixels.empty()) return read;
        for (int y = 0; y < read.height; y++)
            std::copy_n(&picture_.pixels[static_cast<size_t>(bottom + y) * width_ + left], read.width,
                        &read.At(0, y));
        return read;
    }

    Painter::Finish();
    // The software renderer would read too early when another picture was painted after this one.
    glFinish();
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, place_.texture, 0);
    // Around a picture on a page is a border.
    const int x = spot_.page ? spot_.x + 1 : 0, y = spot_.page ? spot_.y + 1 : 0;
    const bool isThere = glCheckFramebufferStatus(GL_READ_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    if (isThere)
        glReadPixels(x + left, y + bottom, read.width, read.height, GL_RGBA, GL_UNSIGNED_BYTE,
                     read.pixels.data());
    glDeleteFramebuffers(1, &frame);
    if (!isThere) Fail("the GPU had no room for {} by {} pixels", width_, height_);
    return read;
}

bool Texture::IsSolid(int x, int y) const {
    if (x >= width_ || y >= height_) return false;
    // What was only gathered so far may be painted on it.
    if (alone_) Painter::Finish();
    if (solid_.empty()) NoteSolid(Read());
    const size_t pixel = static_cast<size_t>(y) * width_ + x;
    return solid_[pixel / 64] >> pixel % 64 & 1;
}

void Texture::NoteSolid(const Picture& picture) const {
    solid_.assign(static_cast<size_t>(width_) * height_ / 64 + 1, 0);
    constexpr int glass = 60;
    for (size_t i = 0; i < picture.pixels.size(); i++)
        solid_[i / 64] |= static_cast<uint64_t>(picture.pixels[i].a >= glass) << i % 64;
}

void Texture::Write(Picture picture) {
    GiveUpPlace();
    solid_.clear();
    width_ = picture.width;
    height_ = picture.height;
    picture_ = std::move(picture);
    coming_ = {};
}

const Texture::Place& Texture::ownPlace() const {
    if (spot_.page) {
        picture_ = Read();
        GiveUpPlace();
    }
    alone_ = true;
    return place();
}

void Texture::GoToGpu() const {
    Arrive();
    const bool fits = width_ <= TexturePage::longestSide && height_ <= TexturePage::longestSide;
    if (fits && !alone_ && filter_ == Filter::Smooth && wrap_ == Wrap::Clamp) {
        spot_ = TexturePage::Put(picture_);
        const float pixel = 1.0f / TexturePage::size;
        place_ = {spot_.page->texture(), Vec2(spot_.x + 1, spot_.y + 1) * pixel, size() * pixel};
    } else {
        glGenTextures(1, &place_.texture);
        glBindTexture(GL_TEXTURE_2D, place_.texture);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture_.pixels.data());
        SetSampling();
    }
    CountVersion();
    NoteSolid(picture_);
    picture_ = {};
}

void Texture::CountVersion() const {
    static uint64_t newest = 0;
    place_.version = ++newest;
    solid_.clear();
}

void Texture::SetSampling() const {
    const GLint filter = filter_ == Filter::Smooth ? GL_LINEAR : GL_NEAREST;
    const GLint wrap = wrap_ == Wrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glBindTexture(GL_TEXTURE_2D, place_.texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void Texture::LeaveGpu() {
    if (!place_.texture) return;
    try {
        if (!gone()) picture_ = Read();
    } catch (const std::exception& reason) {
        LogError("{}: {}", path, reason.what());
        picture_ = Picture(width_, height_);
    }
    GiveUpPlace();
}

void Texture::GiveUpPlace() const {
    if (!place_.texture) return;
    // What was only gathered so far may still show it.
    Painter::Finish();
    if (spot_.page) {
        TexturePage::Free(spot_);
    } else {
        glDeleteTextures(1, &place_.texture);
    }
    place_ = {};
    spot_ = {};
}

}  // namespace engine
