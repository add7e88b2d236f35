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
    // A rectangle of it: free, taken by a picture, or cut in two.
    struct Part {
        int x, y, width, height;
        bool taken = false;
        std::vector<Part> halves;

        bool isFree() const { return !taken && halves.empty(); }
        // Finds a free part of it, and cuts off what is too much. Null when there is none.
        const Part* Take(int itsWidth, int itsHeight);
        // Frees the part that begins there. Free halves become one again.
        void Free(int itsX, int itsY);
    };

    // Finds room; an empty spot when there is none.
    Spot Find(int width, int height);

    unsigned texture_ = 0;
    Part all_{0, 0, size, size};
    int pictures_ = 0;
};

}  // namespace engine
