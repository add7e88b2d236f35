// Pixels in memory, and the files they come from.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/math.h"

namespace engine {

// One pixel, as files and the GPU hold it.
struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;

    Color32() = default;
    constexpr Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a) : r(r), g(g), b(b), a(a) {}
    // The nearest to a colour.
    Color32(Color color) : r(Part(color.r)), g(Part(color.g)), b(Part(color.b)), a(Part(color.a)) {}

    bool operator==(const Color32&) const = default;

 private:
    static uint8_t Part(float part) {
        return static_cast<uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    }
};

struct Picture {
    int width = 0, height = 0;
    // Row by row, the bottom one first.
    std::vector<Color32> pixels;

    Picture() = default;
    // Every pixel starts in this colour.
    Picture(int width, int height, Color32 color = {});

    // The pixel that many columns from the left and rows from the bottom.
    Color32& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
    Color32 At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }

    // Reads the bytes of a PNG or JPEG file; throws std::runtime_error with the reason. Photos stand upright,
    // however the camera was held. One with a longer side than that is refused: no GPU would take it. Who
    // makes it smaller takes any.
    static constexpr int longestOfGpu = 8192, anyLength = 1 << 25;
    static Picture Decode(std::string_view bytes, int longestSide = longestOfGpu);
    static bool IsPng(std::string_view bytes) { return bytes.starts_with("\x89PNG"); }
    // The size that the bytes of a PNG file tell. Throws std::runtime_error when they can't be a whole
    // picture.
    static std::pair<int, int> SizeOfPng(std::string_view bytes);
    // The bytes of a PNG file.
    std::string EncodePng() const;

    // A smaller one of that size: each pixel is the mean of those that it covers.
    Picture Shrunk(int newWidth, int newHeight) const;
    // To that part of its width and height, but at least to one pixel.
    Picture Shrunk(float scale) const;

    // Gives clear pixels the colour of their visible neighbours. A picture that is drawn larger, smaller or
    // turned mixes them in along its edges, where black ones would show as a dark line.
    void ColorClearPixels();
};

}  // namespace engine
