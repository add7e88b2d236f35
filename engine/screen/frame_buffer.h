// A picture on the GPU that is drawn into. Unlike a window's own it can be read back after it was
// shown, and has the same abilities everywhere.
#pragma once

#include "engine/base/math.h"

namespace engine {

class FrameBuffer {
 public:
    // Starts black.
    FrameBuffer(int width, int height);
    ~FrameBuffer();
    FrameBuffer(const FrameBuffer&) = delete;
    FrameBuffer& operator=(const FrameBuffer&) = delete;

    // Lets what is drawn from now on go here, or be read from here.
    void Bind() const;
    // Takes over what another one of the same size holds there, masks included. What is drawn from now on
    // needs a new Bind.
    void Copy(const FrameBuffer& from, const Rect& pixels);

    const int width, height;

 private:
    unsigned frame_ = 0, color_ = 0, masks_ = 0;
};

}  // namespace engine
