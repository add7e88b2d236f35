// Pictures as the content builder packs them (.dyn): a PNG file, and how the picture was prepared for it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/fields.h"

namespace engine {

// Sizes and places are in pixels; y points up.
struct DynFile {
    // A part of the picture that can be drawn by itself.
    struct Part {
        std::string name;
        // Left, bottom, width, height. Without a width or height it reaches to the texture's edges.
        Vec4 rect{0, 0, 0, 0};
        // How much of each side keeps its size when the part is stretched: left, bottom, right, top.
        Vec4 border{0, 0, 0, 0};
        // What lies on the place of its object: 0 0 is the bottom left, 1 1 the top right.
        Vec2 pivot{0.5f, 0.5f};
        int pixelsPerUnit = 100;
        // How large it was before its clear edges were cut off.
        int originWidth = 0, originHeight = 0;
        float scaleRatio = 1;

        FIELDS(name, rect, border, pivot, pixelsPerUnit, originWidth, originHeight, scaleRatio)
    };

    // As it is now, and as it was before its clear edges were cut off.
    int width = 0, height = 0, originWidth = 0, originHeight = 0;
    // How large a pixel of the file is when it is shown.
    float texSizeScale = 1;
    // From the middle of the uncut picture to the middle of what is left.
    Vec2 offset{0, 0};
    float pixelsPerUnit = 100;
    std::vector<Part> spriteInfos;

    FIELDS(width, height, originWidth, originHeight, texSizeScale, offset, pixelsPerUnit, spriteInfos)

    // The PNG file's bytes. Whoever reads or writes keeps them.
    std::string_view png;

    // Reads a file's bytes; throws std::runtime_error with the reason.
    static DynFile Read(std::string_view bytes);
    std::string Write() const;
};

}  // namespace engine
