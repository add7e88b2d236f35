// Puts pictures on the screen or into a texture, as many at once as their order allows.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/corners.h"
#include "engine/drawing/on_card.h"
#include "engine/drawing/property_block.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/stencil.h"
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

class Painter final : OnCard {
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
    // colour.
    void UseMask(int change);

 private:
    // What must be the same for things to be drawn at once, beside their texture.
    struct Style {
        Ref<Shader> shader;
        PropertyStack properties;
        Stencil stencil;
        int maskChange = 0;
        Rect view;
        std::optional<Rect> clip;

        bool operator==(const Style&) const = default;
    };
    struct Batch {
        unsigned texture;
        size_t style, firstIndex;
    };
    struct CardVertex {
        Vec2 position, cardUv, uv;
        Color32 color;
    };

    // A list that is filled anew all the time: it keeps its room, and never clears it.
    template <class T>
    class Gathered {
     public:
        // Makes room for some more, to be written at once.
        T* Add(size_t count) {
            const size_t begin = size_;
            size_ += count;
            if (size_ > room_.size()) room_.resize(2 * size_);
            return room_.data() + begin;
        }
        void clear() { size_ = 0; }
        size_t size() const { return size_; }
        const T* data() const { return room_.data(); }

     private:
        std::vector<T> room_;
        size_t size_ = 0;
    };

    Painter();
    void LeaveCard() override;

    void Use(Style style);
    // Makes the style that is wanted the last of the list.
    void TakeStyle();
    // Begins something with the texture that the style wants when it is given this one. Null when it is gone.
    const Texture::Place* Begin(const Texture* texture);

    void Bind(bool withMasks) const;
    void Flush();
    void Forget();
    void FillBuffers();
    void Apply(const Style& style) const;
    // Lets only a part of the view change.
    void Limit(const Rect& clip, const Rect& view) const;

    RenderTexture* target_ = nullptr;
    Rect view_;
    const Ref<Texture> white_;

    // What is wanted now, and whether it is already the last of those that are used.
    Style wanted_;
    bool taken_ = false, plain_ = false;
    std::vector<Style> styles_;
    // Was a texture released that the style needs?
    bool hidden_ = false;

    // What comes before all the rest.
    std::optional<Color> clear_;
    std::vector<Batch> batches_;
    Gathered<CardVertex> vertices_;
    Gathered<uint32_t> indices_;
    unsigned vertexBuffer_ = 0, indexBuffer_ = 0;
};

}  // namespace engine
