#include "engine/drawing/painter.h"

#include <algorithm>
#include <cstddef>
#include <utility>

#include <GLES3/gl3.h>
#include <glm/common.hpp>

#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"
#include "engine/screen/frame_buffer.h"
#include "engine/screen/screen.h"

namespace engine {

namespace {

// How much of a picture, or of what lies below it, is taken: by the numbers that materials have for it.
GLenum BlendFactor(float number) {
    if (number == 0) return GL_ZERO;
    if (number == 1) return GL_ONE;
    if (number == 3) return GL_SRC_COLOR;
    return number == 5 ? GL_SRC_ALPHA : GL_ONE_MINUS_SRC_ALPHA;
}

// Draws only there, in whole pixels.
void Limit(const Rect& part) {
    const Vec2 size = glm::max(part.size(), 0.0f);
    glScissor(part.min.x, part.min.y, size.x, size.y);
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
    list_.clear = color;
}

void Painter::Use(const Material* material, const PropertyBlock& overrides, Stencil stencil) {
    Shader& shader = material ? material->program() : Shader::Plain();
    PropertyStack properties{overrides, {}, shader.defaults()};
    if (material) properties.material = *material;
    Use({shader, std::move(properties), stencil});
    plain_ = !material && overrides.empty() && stencil == Stencil();
}

void Painter::UseMask(int change, bool isFrame) {
    Use({.shader = Shader::Mask(), .stencil = {.isFramed = isFrame}, .maskChange = change});
}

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
    // What it reads beside its picture must lie alone on the GPU before anything is gathered: to move it
    // there, what was gathered so far is drawn.
    hidden_ = false;
    wanted_.newestVersion = 0;
    if (!wanted_.shader->GoToGpu()) wanted_.shader = Shader::Plain();
    for (const std::string& name : wanted_.shader->textures()) {
        const Ref<Texture>& texture = *wanted_.properties.Get<Ref<Texture>>(name);
        if (texture) wanted_.newestVersion = std::max(wanted_.newestVersion, texture->ownPlace().version);
        hidden_ |= !texture;
    }
    if (list_.styles.empty() || list_.styles.back() != wanted_) list_.styles.push_back(wanted_);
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

    const size_t style = list_.styles.size() - 1;
    std::vector<DrawList::Batch>& batches = list_.batches;
    if (batches.empty() || batches.back().texture != place.texture || batches.back().style != style)
        batches.push_back({list_.vertices.size(), list_.indices.size(), place.texture, style});
    batches.back().newestVersion = std::max(batches.back().newestVersion, place.version);
    return &place;
}

void Painter::Quad(const Texture& texture, const Corners& corners, const Rect& uv, Color32 color) {
    // Mostly its first corner is seen, which is found out sooner.
    if (!view_.Contains(corners[0]) && !BoundsOf(corners).Overlaps(view_)) return;
    const Texture::Place* place = Begin(&texture);
    if (!place) return;
    const Vec2 min = place->origin + uv.min * place->size, max = place->origin + uv.max * place->size;
    const auto first = static_cast<uint32_t>(list_.vertices.size());
    DrawList::Vertex* vertex = list_.vertices.Add(4);
    vertex[0] = {corners[0], min, uv.min, color};
    vertex[1] = {corners[1], {min.x, max.y}, {uv.min.x, uv.max.y}, color};
    vertex[2] = {corners[2], max, uv.max, color};
    vertex[3] = {corners[3], {max.x, min.y}, {uv.max.x, uv.min.y}, color};
    uint32_t* index = list_.indices.Add(6);
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
}

void Painter::Triangles(const Texture* texture, std::span<const Vertex> vertices,
                        std::span<const uint16_t> indices, std::span<const Vec2> shaderUvs) {
    if (indices.empty()) return;
    const Texture::Place* place = Begin(texture);
    if (!place) return;
    const auto first = static_cast<uint32_t>(list_.vertices.size());
    DrawList::Vertex* corner = list_.vertices.Add(vertices.size());
    for (size_t i = 0; i < vertices.size(); i++) {
        const Vertex& vertex = vertices[i];
        *corner++ = {vertex.position, place->origin + vertex.uv * place->size,
                     i < shaderUvs.size() ? shaderUvs[i] : vertex.uv, vertex.color};
    }
    uint32_t* index = list_.indices.Add(indices.size());
    for (const uint16_t each : indices) *index++ = first + each;
}

// --- Drawing

void Painter::Finish() { Get().Flush(); }

void Painter::Flush() {
    if (list_.empty()) return;
    // The last batch has an end, too.
    list_.batches.push_back({list_.vertices.size(), list_.indices.size()});
    const size_t all = list_.batches.size() - 1;
    FillBuffers();

    if (list_.clear && !target_) {
        for (const Rect& part : changed_.Find(list_)) {
            size_t drawn = changed_.Show(part);
            if (drawn < changed_.still()) {
                Draw(drawn, changed_.still(), part);
                changed_.Keep();
                drawn = changed_.still();
            }
            Draw(drawn, all, part);
        }
        changed_.End(list_);
    } else {
        Bind();
        Draw(0, all, {{0, 0}, size()});
        if (!target_) changed_.Forget();
    }
    Forget();
}

void Painter::Draw(size_t from, size_t to, const Rect& part) const {
    glEnable(GL_SCISSOR_TEST);
    Limit(part);
    if (from == 0 && list_.clear) {
        glClearColor(list_.clear->r, list_.clear->g, list_.clear->b, list_.clear->a);
        glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }
    glEnable(GL_BLEND);
    const Style* style = nullptr;
    for (size_t i = from; i < to; i++) {
        const DrawList::Batch& batch = list_.batches[i];
        const size_t end = list_.batches[i + 1].firstIndex;
        if (!list_.Touched(i, batch.firstIndex, end, size()).Overlaps(part)) continue;
        if (&list_.styles[batch.style] != style) {
            style = &list_.styles[batch.style];
            Apply(*style, part);
        }
        glBindTexture(GL_TEXTURE_2D, batch.texture);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - batch.firstIndex), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
    }
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glStencilMask(0xff);
    glColorMask(true, true, true, true);
}

void Painter::Forget() {
    list_.Forget();
    taken_ = false;
}

void Painter::Bind() const {
    if (!target_) return Screen::buffer().Bind();
    target_->Bind(std::ranges::any_of(list_.styles, [](const Style& style) {
        return style.maskChange != 0 || style.stencil != Stencil();
    }));
}

void Painter::FillBuffers() {
    if (!vertexBuffer_) {
        glGenBuffers(1, &vertexBuffer_);
        glGenBuffers(1, &indexBuffer_);
    }
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, list_.vertices.size() * sizeof(DrawList::Vertex), list_.vertices.data(),
                 GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list_.indices.size() * sizeof(uint32_t), list_.indices.data(),
                 GL_STREAM_DRAW);

    const auto attribute = [](GLuint place, GLint numbers, GLenum type, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, numbers, type, type == GL_UNSIGNED_BYTE, sizeof(DrawList::Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(DrawList::Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(DrawList::Vertex, pageUv));
    attribute(2, 2, GL_FLOAT, offsetof(DrawList::Vertex, uv));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(DrawList::Vertex, color));
}

void Painter::Apply(const Style& style, const Rect& part) const {
    const Vec2 scale = 2.0f / style.view.size();
    const Vec4 view(scale, -style.view.center() * scale);
    style.shader->Use(view, style.properties);

    const auto factor = [&](const char* name, GLenum otherwise) {
        const auto* number = style.properties.Get<std::vector<float>>(name);
        return number ? BlendFactor(number->front()) : otherwise;
    };
    const GLenum source = factor("_BlendSrc", GL_SRC_ALPHA),
                 below = factor("_BlendDst", GL_ONE_MINUS_SRC_ALPHA);
    // What is half clear never makes a hole in the picture below, unless nothing of it is added. What only
    // multiplies the colours below leaves them as solid as they were.
    GLenum alpha = source == GL_ZERO ? GL_ZERO : GL_ONE;
    GLenum alphaBelow = below == GL_ZERO ? GL_ZERO : GL_ONE_MINUS_SRC_ALPHA;
    if (below == GL_SRC_COLOR) alpha = GL_ZERO, alphaBelow = GL_ONE;
    glBlendFuncSeparate(source, below, alpha, alphaBelow);

    const Rect clip = style.clip ? style.PixelsOf(*style.clip, size()) : part;
    Limit({glm::max(part.min, clip.min), glm::min(part.max, clip.max)});

    const bool seen = style.maskChange == 0;
    glColorMask(seen, seen, seen, seen);
    style.stencil == Stencil() && seen ? glDisable(GL_STENCIL_TEST) : glEnable(GL_STENCIL_TEST);
    // Frames have a bit of their own, above the number of the other masks.
    constexpr GLuint frame = 0x80, number = 0x7f;
    const auto [mask, isFramed] = style.stencil;
    const GLuint framed = isFramed ? frame : 0;
    if (seen) {
        glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
        glStencilFunc(mask == MaskMode::Inside ? GL_LESS : GL_EQUAL, framed,
                      framed | (mask == MaskMode::None ? 0 : number));
    } else {
        glStencilMask(isFramed ? frame : number);
        glStencilFunc(GL_ALWAYS, framed, 0xff);
        const bool added = style.maskChange > 0;
        glStencilOp(GL_KEEP, GL_KEEP, isFramed ? (added ? GL_REPLACE : GL_ZERO) : added ? GL_INCR : GL_DECR);
    }
}

void Painter::LeaveGpu() {
    Flush();
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    vertexBuffer_ = indexBuffer_ = 0;
    changed_ = {};
}

}  // namespace engine
