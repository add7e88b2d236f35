#include "engine/drawing/still_part.h"

#include <algorithm>
#include <utility>

#include "engine/screen/screen.h"

namespace engine {

namespace {

// What moves now and then is not worth a new picture each time.
constexpr int patience = 10;

template <class T>
bool SameRange(const DrawList::Gathered<T>& a, const DrawList::Gathered<T>& b, size_t from, size_t to) {
    return std::equal(a.data() + from, a.data() + to, b.data() + from);
}

// Is a batch the same in two frames, when all before it is?
bool SameBatch(const DrawList& a, const DrawList& b, size_t batch) {
    const DrawList::Batch &one = a.batches[batch], &end = a.batches[batch + 1];
    const DrawList::Batch &other = b.batches[batch], &otherEnd = b.batches[batch + 1];
    return one.texture == other.texture && one.newestVersion == other.newestVersion &&
           end.firstVertex == otherEnd.firstVertex && end.firstIndex == otherEnd.firstIndex &&
           SameRange(a.vertices, b.vertices, one.firstVertex, end.firstVertex) &&
           SameRange(a.indices, b.indices, one.firstIndex, end.firstIndex) &&
           a.styles[one.style] == b.styles[other.style];
}

size_t CountSame(const DrawList& a, const DrawList& b) {
    const size_t ends = std::min(a.batches.size(), b.batches.size());
    size_t same = 0;
    while (a.clear == b.clear && same + 1 < ends && SameBatch(a, b, same)) same++;
    return same;
}

}  // namespace

size_t StillPart::Show(const DrawList& frame) {
    const size_t same = CountSame(frame, last_);
    if (same <= size_ || ++waited_ == patience) {
        size_ = same;
        waited_ = 0;
    }
    FrameBuffer& screen = Screen::buffer();
    if (picture_ && (picture_->width != screen.width || picture_->height != screen.height))
        picture_ = nullptr;
    if (same < kept_ || !picture_) kept_ = 0;
    if (kept_ > 0) screen.Copy(*picture_);
    return kept_;
}

void StillPart::Keep() {
    const FrameBuffer& screen = Screen::buffer();
    if (!picture_) picture_ = std::make_unique<FrameBuffer>(screen.width, screen.height);
    picture_->Copy(screen);
    screen.Bind();
    kept_ = size_;
}

void StillPart::End(DrawList& frame) {
    std::swap(frame, last_);
    frame.Forget();
}

}  // namespace engine
