// What the painter was given and has not drawn yet.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/property_block.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/stencil.h"
#include "engine/screen/picture.h"

namespace engine {

struct DrawList {
    // The state that things must share, beside their texture, to be drawn in one call.
    struct Style {
        Ref<Shader> shader;
        PropertyStack properties;
        Stencil stencil;
        int maskChange = 0;
        Rect view;
        std::optional<Rect> clip;
        // The highest version among the textures in its properties.
        uint64_t newestVersion = 0;

        // The pixels whose middle a part of the world covers, on a target of that size.
        Rect PixelsOf(const Rect& world, Vec2 target) const;
        bool operator==(const Style&) const = default;
    };
    // One draw call. It ends where the next one begins.
    struct Batch {
        size_t firstVertex, firstIndex;
        unsigned texture = 0;
        size_t style = 0;
        // The highest version among the textures that it draws.
        uint64_t newestVersion = 0;
    };
    struct Vertex {
        Vec2 position, pageUv, uv;
        Color32 color;

        bool operator==(const Vertex&) const = default;
    };

    // A list that is filled anew in every frame. It keeps its memory, and does not initialise it again.
    template <class T>
    class Gathered {
     public:
        // Appends elements that the caller must write at once.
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

    // The colour that the target is cleared with first.
    std::optional<Color> clear;
    std::vector<Style> styles;
    std::vector<Batch> batches;
    Gathered<Vertex> vertices;
    Gathered<uint32_t> indices;

    const Vertex& Corner(size_t index) const { return vertices.data()[indices.data()[index]]; }
    // The pixels that some of a batch's triangles touch, on a target of that size.
    Rect Touched(size_t batch, size_t fromIndex, size_t toIndex, Vec2 target) const;

    bool empty() const { return batches.empty() && !clear; }
    void Forget() {
        clear.reset();
        styles.clear();
        batches.clear();
        vertices.clear();
        indices.clear();
    }
};

}  // namespace engine
