// Most of a room stands still. What lies below the first thing that moves is drawn once, kept, and copied
// from then on: without a GPU, to copy is much quicker than to draw.
#pragma once

#include <memory>

#include "engine/drawing/draw_list.h"
#include "engine/screen/frame_buffer.h"

namespace engine {

class StillPart {
 public:
    // Begins a frame on the screen: finds out how much of it is as it was in the last one, and shows what is
    // kept of that. Answers how many of its batches need not be drawn any more.
    size_t Show(const DrawList& frame);
    // How many should be. If that is more, the caller draws those between, and calls Keep.
    size_t size() const { return size_; }
    void Keep();
    // Takes the frame, to compare the next one with it, and leaves an empty one.
    void End(DrawList& frame);

 private:
    DrawList last_;
    size_t size_ = 0, kept_ = 0;
    // For how many frames a larger part than the kept one has been still.
    int waited_ = 0;
    std::unique_ptr<FrameBuffer> picture_;
};

}  // namespace engine
