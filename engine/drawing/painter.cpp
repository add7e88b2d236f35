#include "engine/drawing/painter.h"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <stdexcept>

#include <GLES3/gl3.h>
#include <fmt/core.h>
#include <glm/common.hpp>

#include "engine/screen/screen.h"

namespace engine {

namespace {

constexpr const char* vertexShader = R"(#version 300 es
uniform vec4 view;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 pixel;
out vec4 tint;
void main() {
    pixel = uv;
    tint = color;
    gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
})";

constexpr const char* fragmentShader = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in vec2 pixel;
in vec4 tint;
out vec4 result;
void main() {
    result = texture(picture, pixel) * tint;
})";

void AddShader(GLuint program, GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    glDeleteShader(shader);  // it lives as long as the program
}

}  // namespace

Rect BoundsOf(const Corners& corners) {
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {{left.x, bottom.y}, {right.x, top.y}};
}

Painter& Painter::Get() {
    static std::unique_ptr<Painter> painter;
    [[maybe_unused]] static const ListenerToken leaving = Screen::OnClose().Add([] { painter.reset(); });
    if (!painter) painter = std::make_unique<Painter>();
    return *painter;
}

Painter::Painter()
    : program_(glCreateProgram()), white_(Texture::Create(Picture(1, 1, {255, 255, 255, 255}))) {
    AddShader(program_, GL_VERTEX_SHADER, vertexShader);
    AddShader(program_, GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(program_);
    GLint linked = 0;
    glGetProgramiv(program_, GL_LINK_STATUS, &linked);
    if (!linked) {
        char reason[1000] = "";
        glGetProgramInfoLog(program_, sizeof(reason), nullptr, reason);
        throw std::runtime_error(fmt::format("the graphics card can't draw pictures: {}", reason));
    }
    viewLocation_ = glGetUniformLocation(program_, "view");
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
}

Painter::~Painter() {
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    glDeleteProgram(program_);
}

void Painter::Look(Rect world) {
    Flush();
    view_ = world;
}

void Painter::Fill(Color color) { Quad(CornersOf(view_, {}), color); }

void Painter::Use(const Texture* texture) {
    const unsigned onCard = (texture ? *texture : *white_).OnCard();
    if (onCard != texture_ || clip_ != limits_) Flush();
    texture_ = onCard;
    limits_ = clip_;
}

// Pixels belong to what covers their middle.
void Painter::Limit() const {
    const auto toPixel = [&](Vec2 world) {
        const Vec2 part = (world - view_.min) / view_.size();
        return glm::round(glm::clamp(part, 0.0f, 1.0f) * Screen::size());
    };
    const Vec2 from = toPixel(limits_->min), size = glm::max(toPixel(limits_->max) - from, 0.0f);
    glEnable(GL_SCISSOR_TEST);
    glScissor(from.x, from.y, size.x, size.y);
}

void Painter::Quad(const Texture& texture, const Corners& corners, const Rect& uv, Color32 color) {
    Use(&texture);
    const auto first = static_cast<uint32_t>(vertices_.size());
    vertices_.push_back({corners[0], uv.min, color});
    vertices_.push_back({corners[1], {uv.min.x, uv.max.y}, color});
    vertices_.push_back({corners[2], uv.max, color});
    vertices_.push_back({corners[3], {uv.max.x, uv.min.y}, color});
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indices_.push_back(first + corner);
}

void Painter::Quad(const Corners& corners, Color32 color) { Quad(*white_, corners, {{0, 0}, {1, 1}}, color); }

void Painter::Triangles(const Texture* texture, std::span<const Vertex> vertices,
                        std::span<const uint16_t> indices) {
    Use(texture);
    const auto first = static_cast<uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    for (uint16_t index : indices) indices_.push_back(first + index);
}

void Painter::Flush() {
    if (indices_.empty()) return;
    if (limits_) Limit();
    glUseProgram(program_);
    const Vec2 scale = 2.0f / view_.size(), shift = -view_.center() * scale;
    glUniform4f(viewLocation_, scale.x, scale.y, shift.x, shift.y);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glEnable(GL_BLEND);
    // What is half clear never makes a hole in the picture below.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * sizeof(uint32_t), indices_.data(),
                 GL_STREAM_DRAW);
    const auto attribute = [](GLuint location, GLint numbers, GLenum type, size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, numbers, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices_.size()), GL_UNSIGNED_INT, nullptr);
    vertices_.clear();
    indices_.clear();
    glDisable(GL_SCISSOR_TEST);
}

}  // namespace engine
