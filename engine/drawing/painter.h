// Puts pictures on the screen, as many at once as their order allows.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace engine {

struct Vertex {
    // In the world.
    Vec2 position;
    // In the texture: 0 0 is its bottom left, 1 1 its top right.
    Vec2 uv;
    // Multiplies the texture's colour.
    Color32 color;
};

// The corners of a quad always come in this order: bottom left, top left, top right, bottom right.
using Corners = std::array<Vec2, 4>;

// Where a rectangle's corners are, when it stands there.
inline Corners CornersOf(const Rect& rect, const Affine& placement) {
    return {placement.Apply(rect.min), placement.Apply({rect.min.x, rect.max.y}), placement.Apply(rect.max),
            placement.Apply({rect.max.x, rect.min.y})};
}

// The upright rectangle around them.
Rect BoundsOf(const Corners& corners);

class Painter {
 public:
    // --- For what draws itself

    // The part of the world that is drawn. What lies outside may be left out.
    const Rect& view() const { return view_; }

    // A part of a texture on any four points of the world.
    void Quad(const Texture& texture, const Corners& corners, const Rect& uv, Color32 color);
    // One colour on any four points.
    void Quad(const Corners& corners, Color32 color);
    // Any shape, three indices to a triangle. Without a texture it has the colours of its corners.
    void Triangles(const Texture* texture, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices);
    // From now on, only this part of the world is painted; without one, all of it is.
    void Clip(std::optional<Rect> world) { clip_ = world; }

    // --- For cameras

    // The one of the open screen.
    static Painter& Get();

    Painter();
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    // From now on, this part of the world fills the picture.
    void Look(Rect world);
    // Covers the whole view.
    void Fill(Color color);
    // Draws what was only gathered so far.
    void Flush();

 private:
    void Use(const Texture* texture);
    // Keeps the pixels outside the limits as they are.
    void Limit() const;

    unsigned program_ = 0, vertexBuffer_ = 0, indexBuffer_ = 0;
    int viewLocation_ = 0;
    Rect view_;
    Ref<Texture> white_;
    std::optional<Rect> clip_;

    // What was gathered: all of it has the same texture and the same limits.
    std::vector<Vertex> vertices_;
    std::vector<uint32_t> indices_;
    unsigned texture_ = 0;
    std::optional<Rect> limits_;
};

}  // namespace engine
