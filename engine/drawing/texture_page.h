// A large texture on the GPU that many small pictures share, so that they can be drawn at once.
#pragma once

#include <vector>

#include "engine/screen/picture.h"

namespace engine {

class TexturePage {
 public:
    // Sides of the texture in pixels.
    static constexpr int size = 1024;
    // No picture with a longer side finds place here.
    static constexpr int longestSide = 512;

    // A picture's place, with a border of one pixel around it.
    struct Spot {
        TexturePage* page = nullptr;
        int x = 0, y = 0, width = 0, height = 0;
    };

    // Puts a picture onto a page that has room, or a new one.
    static Spot Put(const Picture& picture);
    // Frees the place. A page that holds nothing more goes.
    static void Free(const Spot& spot);
    // Has an empty page ready, for pictures to come: making one would hold up the frame that needs it.
    static void Spare();

    unsigned texture() const { return texture_; }

    TexturePage();
    ~TexturePage();
    TexturePage(const TexturePage&) = delete;
    TexturePage& operator=(const TexturePage&) = delete;

 private:
    // Pictures of about one height stand side by side, in rows from the bottom up.
    struct Row {
        int y, height;
        // Free stretches from left to right.
        struct Gap {
            int x, width;
        };
        std::vector<Gap> gaps{{0, size}};
    };

    // Finds room; an empty spot when there is none.
    Spot Find(int width, int height);

    unsigned texture_ = 0;
    std::vector<Row> rows_;
    int pictures_ = 0;
};

}  // namespace engine
