// Most of a room stands still: the screen is drawn again only where a frame differs from the last one. Even
// there, what lies below the first thing that moves was kept, and is only copied. Without a GPU, both are
// much quicker than to draw.
#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/draw_list.h"
#include "engine/screen/frame_buffer.h"

namespace engine {

class ChangedPart {
 public:
    // Begins a frame: the parts of the screen, in whole pixels, that must be drawn to turn the last one into
    // it.
    const std::vector<Rect>& Find(const DrawList& frame);
    // Shows what is kept of a part. Answers how many of the frame's batches need not be drawn there any more.
    size_t Show(const Rect& part) const;
    // How many should be. If that is more, the part is the whole screen; the caller draws those between, and
    // calls Keep.
    size_t still() const { return still_; }
    void Keep();
    // Takes the frame, to compare the next one with it, and leaves an empty one.
    void End(DrawList& frame);
    // The screen shows something else than the last frame now.
    void Forget() { shown_ = false; }

 private:
    // Adds what differs from that batch on, in both frames.
    void Compare(const DrawList& frame, size_t from);
    void CompareTriangles(const DrawList& frame, size_t batch, size_t lastBatch);
    // All that a batch draws, or some of its triangles.
    void Add(const DrawList& list, size_t batch);
    void Add(const DrawList& list, size_t batch, size_t fromIndex, size_t toIndex);
    void Add(const Rect& part);

    DrawList last_;
    bool shown_ = false;
    std::vector<Rect> parts_;

    size_t still_ = 0, kept_ = 0;
    // For how many frames a larger part than the kept one has been still.
    int waited_ = 0;
    std::unique_ptr<FrameBuffer> picture_;
};

}  // namespace engine
