// Puts pictures on the screen or into a texture, as many at once as their order allows.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/base/math.h"
#include "engine/drawing/changed_part.h"
#include "engine/drawing/corners.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/on_gpu.h"
#include "engine/drawing/texture.h"

namespace engine {

class Material;
class RenderTexture;

struct Vertex {
    // In the world.
    Vec2 position;
    // In the texture: 0 0 is its bottom left, 1 1 its top right.
    Vec2 uv;
    // Multiplies the texture's colour.
    Color32 color;
};

class Painter final : OnGpu {
 public:
    // --- For what draws itself

    // The part of the world that is drawn. What lies outside may be left out.
    const Rect& view() const { return view_; }
    // How many pixels show it.
    Vec2 size() const;

    // A part of a texture on any four points of the world.
    void Quad(const Texture& texture, const Corners& corners, const Rect& uv, Color32 color);
    // One colour on any four points.
    void Quad(const Corners& corners, Color32 color) { Quad(*white_, corners, {{0, 0}, {1, 1}}, color); }
    // Any shape, three indices to a triangle. Without a texture it has the material's, or only its colours. A
    // shader sees the places in `shaderUvs`, if there are any, instead of those in the texture.
    void Triangles(const Texture* texture, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices, std::span<const Vec2> shaderUvs = {});
    // From now on, only this part of the world is painted; without one, all of it is.
    void Clip(const std::optional<Rect>& world);

    // --- For cameras, masks and render textures

    // There is one for all.
    static Painter& Get();
    // Draws what was only gathered so far. Comes before anything that reads or changes what was drawn, or
    // what it was drawn from.
    static void Finish();

    // From now on, this part of the world fills the target; null stands for the screen.
    void Look(RenderTexture* target, const Rect& world);
    // Gives the whole target one colour, whatever was there.
    void Clear(Color color);

    // How what follows is drawn: by a material, if there is one, with values that go before its own; or
    // plainly.
    void Use(const Material* material, const PropertyBlock& overrides, Stencil stencil = {});
    void Use() {
        if (!plain_) Use(nullptr, {});
    }
    // What follows is not seen: it adds 1 or -1 to the number of masks where it is at least as solid as its
    // colour. A frame is there or not.
    void UseMask(int change, bool isFrame);

 private:
    using Style = DrawList::Style;

    Painter();
    void LeaveGpu() override;

    void Use(Style style);
    // Adds the wanted style to the list, unless it is the last one already.
    void TakeStyle();
    // Prepares the list for vertices with this texture, or the one that the style puts in its place. Null
    // when nothing is to be drawn, because that texture was destroyed.
    const Texture::Place* Begin(const Texture* texture);

    void Bind() const;
    void Flush();
    void Forget();
    void FillBuffers();
    // Draws some of the batches, as far as they are seen in a part of the target, in whole pixels.
    void Draw(size_t from, size_t to, const Rect& part) const;
    void Apply(const Style& style, const Rect& part) const;

    RenderTexture* target_ = nullptr;
    Rect view_;
    const Ref<Texture> white_;

    // What is wanted now, and whether it is already the last of those that are used.
    Style wanted_;
    bool taken_ = false, plain_ = false;
    // Was a texture released that the style needs?
    bool hidden_ = false;

    DrawList list_;
    ChangedPart changed_;
    unsigned vertexBuffer_ = 0, indexBuffer_ = 0;
};

}  // namespace engine
