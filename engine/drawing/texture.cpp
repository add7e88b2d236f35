#include "engine/drawing/texture.h"

#include <utility>
#include <vector>

#include <GLES3/gl3.h>

#include "engine/screen/screen.h"

namespace engine {

namespace {

Ref<Asset> ReadTexture(std::string_view bytes, const std::string&) {
    return Texture::Create(Picture::Decode(bytes));
}
ASSET(Texture, ReadTexture, ".png", ".jpg", ".jpeg");

std::vector<const Texture*> onCard;

}  // namespace

Ref<Texture> Texture::Create(Picture picture) { return new Texture(std::move(picture)); }

Texture::Texture(Picture picture)
    : width_(picture.width), height_(picture.height), picture_(std::move(picture)) {}

Texture::~Texture() {
    if (!card_) return;
    std::erase(onCard, this);
    glDeleteTextures(1, &card_);
}

Picture Texture::Read() const {
    if (!card_) return picture_;

    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, card_, 0);
    Picture read(width_, height_);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, read.pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, before);
    glDeleteFramebuffers(1, &frame);
    return read;
}

unsigned Texture::OnCard() const {
    if (card_) return card_;
    [[maybe_unused]] static const ListenerToken leaving = Screen::OnClose().Add(LeaveCard);
    glGenTextures(1, &card_);
    glBindTexture(GL_TEXTURE_2D, card_);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture_.pixels.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    picture_ = {};
    onCard.push_back(this);
    return card_;
}

void Texture::LeaveCard() {
    for (const Texture* texture : std::exchange(onCard, {})) {
        texture->picture_ = texture->Read();
        glDeleteTextures(1, &texture->card_);
        texture->card_ = 0;
    }
}

}  // namespace engine
