// Pixels in memory, and the files they come from.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One pixel, as files and the graphics card hold it.
struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;
    bool operator==(const Color32&) const = default;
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

    // Reads the bytes of a PNG or JPEG file; throws std::runtime_error with the reason.
    static Picture Decode(std::string_view bytes);
    // The bytes of a PNG file.
    std::string EncodePng() const;

    // Gives clear pixels the colour of their visible neighbours. A picture that is drawn larger, smaller or
    // turned mixes them in along its edges, where black ones would show as a dark line.
    void ColorClearPixels();
};

}  // namespace engine
