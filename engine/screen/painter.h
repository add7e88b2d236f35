// Puts pictures on the screen. Only what draws uses it.
#pragma once

#include <array>
#include <vector>

#include "engine/base/math.h"
#include "engine/screen/texture.h"

namespace engine {

class Painter {
 public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    // From now on, this part of the world fills the picture.
    void Look(Rect world);
    // Covers the whole view.
    void Fill(Color color);
    // A texture on any four points: bottom left, top left, top right, bottom right.
    void Quad(const Texture& texture, const std::array<Vec2, 4>& corners, Color color);
    // Draws what was only gathered so far.
    void Flush();

 private:
    struct Vertex {
        Vec2 position, uv;
        Color color;
    };

    unsigned program_ = 0, buffer_ = 0;
    Rect view_;
    Ref<Texture> white_;
    // Two triangles for each quad. All have the same texture.
    std::vector<Vertex> vertices_;
    unsigned texture_ = 0;
};

}  // namespace engine
