#include "engine/screen/painter.h"

#include <cstddef>
#include <stdexcept>
#include <string>

#include <GLES3/gl3.h>
#include <fmt/core.h>

namespace engine {

namespace {

constexpr const char* vertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 pixel;
out vec4 tint;
void main() {
    pixel = uv;
    tint = color;
    gl_Position = vec4(position, 0.0, 1.0);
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
    glGenBuffers(1, &buffer_);
}

Painter::~Painter() {
    glDeleteBuffers(1, &buffer_);
    glDeleteProgram(program_);
}

void Painter::Look(Rect world) {
    Flush();
    view_ = world;
}

void Painter::Fill(Color color) {
    const Vec2 topLeft{view_.min.x, view_.max.y}, bottomRight{view_.max.x, view_.min.y};
    Quad(*white_, {view_.min, topLeft, view_.max, bottomRight}, color);
}

void Painter::Quad(const Texture& texture, const std::array<Vec2, 4>& corners, Color color) {
    const unsigned onCard = texture.OnCard();
    if (onCard != texture_) Flush();
    texture_ = onCard;

    constexpr Vec2 uvs[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    for (int corner : {0, 1, 2, 0, 2, 3}) {
        // The graphics card's picture goes from -1 to 1.
        const Vec2 position = (corners[corner] - view_.min) / view_.size() * 2.0f - 1.0f;
        vertices_.push_back({position, uvs[corner], color});
    }
}

void Painter::Flush() {
    if (vertices_.empty()) return;
    glUseProgram(program_);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glEnable(GL_BLEND);
    // What is half clear never makes a hole in the picture below.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_STREAM_DRAW);
    const auto attribute = [](GLuint location, GLint numbers, size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, numbers, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, offsetof(Vertex, position));
    attribute(1, 2, offsetof(Vertex, uv));
    attribute(2, 4, offsetof(Vertex, color));
    glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(vertices_.size()));
    vertices_.clear();
}

}  // namespace engine
