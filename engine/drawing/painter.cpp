#include "engine/drawing/painter.h"

#include <algorithm>
#include <cstddef>
#include <utility>

#include <GLES3/gl3.h>
#include <glm/common.hpp>

#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"
#include "engine/screen/screen.h"

namespace engine {

namespace {

// How much of a picture, or of what lies below it, is taken: by the numbers that materials have for it.
GLenum BlendFactor(float number) {
    if (number == 0) return GL_ZERO;
    if (number == 1) return GL_ONE;
    return number == 5 ? GL_SRC_ALPHA : GL_ONE_MINUS_SRC_ALPHA;
}

}  // namespace

Painter& Painter::Get() {
    static Painter& painter = *new Painter;
    return painter;
}

Painter::Painter() : white_(Texture::Create(Picture(1, 1, {255, 255, 255, 255}))) {
    Use();
    Screen::OnRead().Add(Finish);
}

Vec2 Painter::size() const { return target_ ? target_->size() : Screen::size(); }

// --- Gathering

void Painter::Look(RenderTexture* target, const Rect& world) {
    if (target != target_) Finish();
    target_ = target;
    // From now on it has more to show than what it holds in memory.
    if (target) target->place();
    if (world == view_) return;
    view_ = wanted_.view = world;
    taken_ = false;
}

void Painter::Clear(Color color) {
    Forget();
    clear_ = color;
}

void Painter::Use(const Material* material, const PropertyBlock& overrides, Stencil stencil) {
    Shader& shader = material ? material->program() : Shader::Plain();
    PropertyStack properties{overrides, {}, shader.defaults()};
    if (material) properties.material = *material;
    Use({shader, std::move(properties), stencil});
    plain_ = !material && overrides.empty() && stencil == Stencil();
}

void Painter::UseMask(int change) { Use({.shader = Shader::Mask(), .maskChange = change}); }

void Painter::Use(Style style) {
    style.clip = wanted_.clip;
    style.view = view_;
    wanted_ = std::move(style);
    taken_ = plain_ = false;
}

void Painter::Clip(const std::optional<Rect>& world) {
    if (world == wanted_.clip) return;
    wanted_.clip = world;
    taken_ = false;
}

void Painter::TakeStyle() {
    // What it reads beside its picture must lie alone on the card before anything is gathered: to move it
    // there, what was gathered so far is drawn.
    hidden_ = false;
    if (!wanted_.shader->GoToCard()) wanted_.shader = Shader::Plain();
    for (const std::string& name : wanted_.shader->textures()) {
        const Ref<Texture>& texture = *wanted_.properties.Get<Ref<Texture>>(name);
        if (texture) texture->ownPlace();
        hidden_ |= !texture;
    }
    if (styles_.empty() || styles_.back() != wanted_) styles_.push_back(wanted_);
    taken_ = true;
}

const Texture::Place* Painter::Begin(const Texture* texture) {
    if (!plain_) {
        // Who overrides the picture means it; the material's own stands in where there is none.
        const auto* instead = wanted_.properties.overrides.Get<Ref<Texture>>("_MainTex");
        if (!instead && !texture) instead = wanted_.properties.material.Get<Ref<Texture>>("_MainTex");
        if (instead) texture = instead->get();
        if (instead && !texture) return nullptr;
    }
    if (!texture) texture = white_.get();
    if (texture == target_) return nullptr;  // nothing can be painted with itself
    const Texture::Place& place = wanted_.shader->roams() ? texture->ownPlace() : texture->place();
    if (!taken_) TakeStyle();
    if (hidden_) return nullptr;

    const size_t style = styles_.size() - 1;
    if (batches_.empty() || batches_.back().texture != place.texture || batches_.back().style != style)
        batches_.push_back({place.texture, style, indices_.size()});
    return &place;
}

void Painter::Quad(const Texture& texture, const Corners& corners, const Rect& uv, Color32 color) {
    if (!BoundsOf(corners).Overlaps(view_)) return;
    const Texture::Place* place = Begin(&texture);
    if (!place) return;
    const Vec2 min = place->origin + uv.min * place->size, max = place->origin + uv.max * place->size;
    const auto first = static_cast<uint32_t>(vertices_.size());
    CardVertex* vertex = vertices_.Add(4);
    vertex[0] = {corners[0], min, uv.min, color};
    vertex[1] = {corners[1], {min.x, max.y}, {uv.min.x, uv.max.y}, color};
    vertex[2] = {corners[2], max, uv.max, color};
    vertex[3] = {corners[3], {max.x, min.y}, {uv.max.x, uv.min.y}, color};
    uint32_t* index = indices_.Add(6);
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
}

void Painter::Triangles(const Texture* texture, std::span<const Vertex> vertices,
                        std::span<const uint16_t> indices, std::span<const Vec2> shaderUvs) {
    const Texture::Place* place = Begin(texture);
    if (!place) return;
    const auto first = static_cast<uint32_t>(vertices_.size());
    CardVertex* corner = vertices_.Add(vertices.size());
    for (size_t i = 0; i < vertices.size(); i++) {
        const Vertex& vertex = vertices[i];
        *corner++ = {vertex.position, place->origin + vertex.uv * place->size,
                     i < shaderUvs.size() ? shaderUvs[i] : vertex.uv, vertex.color};
    }
    uint32_t* index = indices_.Add(indices.size());
    for (const uint16_t each : indices) *index++ = first + each;
}

// --- Drawing

void Painter::Finish() { Get().Flush(); }

void Painter::Flush() {
    if (indices_.size() == 0 && !clear_) return;
    Bind(std::ranges::any_of(
        styles_, [](const Style& style) { return style.maskChange != 0 || style.stencil != Stencil(); }));
    if (clear_) {
        glClearColor(clear_->r, clear_->g, clear_->b, clear_->a);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }
    FillBuffers();
    glEnable(GL_BLEND);

    size_t style = styles_.size();
    for (size_t i = 0; i < batches_.size(); i++) {
        const Batch& batch = batches_[i];
        if (batch.style != style) {
            style = batch.style;
            Apply(styles_[style]);
        }
        glBindTexture(GL_TEXTURE_2D, batch.texture);
        const size_t end = i + 1 < batches_.size() ? batches_[i + 1].firstIndex : indices_.size();
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - batch.firstIndex), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
    }
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glColorMask(true, true, true, true);
    Forget();
}

void Painter::Forget() {
    batches_.clear();
    vertices_.clear();
    indices_.clear();
    styles_.clear();
    clear_.reset();
    taken_ = false;
}

void Painter::Bind(bool withMasks) const { target_ ? target_->Bind(withMasks) : Screen::Bind(); }

void Painter::FillBuffers() {
    if (!vertexBuffer_) {
        glGenBuffers(1, &vertexBuffer_);
        glGenBuffers(1, &indexBuffer_);
    }
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(CardVertex), vertices_.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * sizeof(uint32_t), indices_.data(),
                 GL_STREAM_DRAW);

    const auto attribute = [](GLuint place, GLint numbers, GLenum type, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, numbers, type, type == GL_UNSIGNED_BYTE, sizeof(CardVertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(CardVertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(CardVertex, cardUv));
    attribute(2, 2, GL_FLOAT, offsetof(CardVertex, uv));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(CardVertex, color));
}

void Painter::Apply(const Style& style) const {
    const Vec2 scale = 2.0f / style.view.size();
    const Vec4 view(scale, -style.view.center() * scale);
    style.shader->Use(view, style.properties);

    const auto factor = [&](const char* name, GLenum otherwise) {
        const auto* number = style.properties.Get<std::vector<float>>(name);
        return number ? BlendFactor(number->front()) : otherwise;
    };
    const GLenum source = factor("_BlendSrc", GL_SRC_ALPHA),
                 below = factor("_BlendDst", GL_ONE_MINUS_SRC_ALPHA);
    // What is half clear never makes a hole in the picture below.
    glBlendFuncSeparate(source, below, GL_ONE, below == GL_ZERO ? GL_ZERO : GL_ONE_MINUS_SRC_ALPHA);

    glDisable(GL_SCISSOR_TEST);
    if (style.clip) Limit(*style.clip, style.view);

    const bool seen = style.maskChange == 0;
    glColorMask(seen, seen, seen, seen);
    glStencilOp(GL_KEEP, GL_KEEP, seen ? GL_KEEP : style.maskChange > 0 ? GL_INCR : GL_DECR);
    constexpr GLenum compares[] = {GL_ALWAYS, GL_LESS, GL_GREATER};
    glStencilFunc(compares[static_cast<int>(style.stencil.compare)], style.stencil.reference, 0xff);
    const bool tested = !seen || style.stencil.compare != Compare::Always;
    tested ? glEnable(GL_STENCIL_TEST) : glDisable(GL_STENCIL_TEST);
}

// Pixels belong to what covers their middle.
void Painter::Limit(const Rect& clip, const Rect& view) const {
    const auto toPixel = [&](Vec2 world) {
        return glm::round(glm::clamp((world - view.min) / view.size(), 0.0f, 1.0f) * size());
    };
    const Vec2 from = toPixel(clip.min), kept = glm::max(toPixel(clip.max) - from, 0.0f);
    glEnable(GL_SCISSOR_TEST);
    glScissor(from.x, from.y, kept.x, kept.y);
}

void Painter::LeaveCard() {
    Flush();
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    vertexBuffer_ = indexBuffer_ = 0;
}

}  // namespace engine
