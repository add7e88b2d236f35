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
    // What must be the same for things to be drawn at once, beside their texture.
    struct Style {
        Ref<Shader> shader;
        PropertyStack properties;
        Stencil stencil;
        int maskChange = 0;
        Rect view;
        std::optional<Rect> clip;
        // Of the textures among its properties: see Texture::Place.
        uint64_t newestLook = 0;

        bool operator==(const Style&) const = default;
    };
    // What is drawn at once. It goes on until the next one begins.
    struct Batch {
        size_t firstVertex, firstIndex;
        unsigned texture = 0;
        size_t style = 0;
        // Of all the pictures in it.
        uint64_t newestLook = 0;
    };
    struct Vertex {
        Vec2 position, cardUv, uv;
        Color32 color;

        bool operator==(const Vertex&) const = default;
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

    // What comes before all the rest.
    std::optional<Color> clear;
    std::vector<Style> styles;
    std::vector<Batch> batches;
    Gathered<Vertex> vertices;
    Gathered<uint32_t> indices;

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
