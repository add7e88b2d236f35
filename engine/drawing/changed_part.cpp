#include "engine/drawing/changed_part.h"

#include <algorithm>
#include <utility>

#include "engine/screen/screen.h"

namespace engine {

namespace {

// What moves now and then is not worth a new picture each time.
constexpr int patience = 10;
// To go through all batches once more takes as long as drawing so many pixels.
constexpr float pixelsToAPart = 5'000;

float Area(const Rect& part) { return part.size().x * part.size().y; }

// Could the two differ only in some of their triangles?
bool AreAlike(const DrawList& a, size_t batch, const DrawList& b, size_t other) {
    const DrawList::Batch &one = a.batches[batch], &two = b.batches[other];
    return one.texture == two.texture && one.newestVersion == two.newestVersion &&
           a.styles[one.style] == b.styles[two.style];
}

bool SameTriangle(const DrawList& a, size_t index, const DrawList& b, size_t other) {
    for (size_t corner = 0; corner < 3; corner++)
        if (a.Corner(index + corner) != b.Corner(other + corner)) return false;
    return true;
}

template <class T>
bool SameRange(const DrawList::Gathered<T>& a, const DrawList::Gathered<T>& b, size_t from, size_t to) {
    return std::equal(a.data() + from, a.data() + to, b.data() + from);
}

// Is a batch the same in two frames, when all before it is?
bool SameBatch(const DrawList& a, const DrawList& b, size_t batch) {
    const DrawList::Batch &begin = a.batches[batch], &end = a.batches[batch + 1];
    const DrawList::Batch& otherEnd = b.batches[batch + 1];
    return end.firstVertex == otherEnd.firstVertex && end.firstIndex == otherEnd.firstIndex &&
           SameRange(a.vertices, b.vertices, begin.firstVertex, end.firstVertex) &&
           SameRange(a.indices, b.indices, begin.firstIndex, end.firstIndex) && AreAlike(a, batch, b, batch);
}

size_t CountSame(const DrawList& a, const DrawList& b) {
    const size_t ends = std::min(a.batches.size(), b.batches.size());
    size_t same = 0;
    while (a.clear == b.clear && same + 1 < ends && SameBatch(a, b, same)) same++;
    return same;
}

}  // namespace

const std::vector<Rect>& ChangedPart::Find(const DrawList& frame) {
    const FrameBuffer& screen = Screen::buffer();
    if (!picture_ || picture_->width != screen.width || picture_->height != screen.height) {
        *this = {};
        picture_ = std::make_unique<FrameBuffer>(screen.width, screen.height);
    }
    const size_t same = CountSame(frame, last_);
    if (same <= still_ || ++waited_ == patience) {
        still_ = same;
        waited_ = 0;
    }
    if (same < kept_) kept_ = 0;

    parts_.clear();
    const Rect all{{0, 0}, {screen.width, screen.height}};
    const bool isKnown = std::exchange(shown_, true) && frame.clear == last_.clear;
    if (isKnown && kept_ == still_) {
        Compare(frame, same);
        float work = 0;
        for (const Rect& part : parts_) work += Area(part) + pixelsToAPart;
        if (work < Area(all)) return parts_;
    }
    parts_ = {all};
    return parts_;
}

// What both frames draw, in the same order, looks the same where nothing else is or was.
void ChangedPart::Compare(const DrawList& frame, size_t from) {
    const size_t end = frame.batches.size() - 1, lastEnd = last_.batches.size() - 1;
    size_t last = from;
    for (size_t batch = from; batch < end; batch++) {
        size_t like = last;
        while (like < lastEnd && !AreAlike(frame, batch, last_, like)) like++;
        if (like == lastEnd) {
            Add(frame, batch);
            continue;
        }
        while (last < like) Add(last_, last++);
        CompareTriangles(frame, batch, last++);
    }
    while (last < lastEnd) Add(last_, last++);
}

void ChangedPart::CompareTriangles(const DrawList& frame, size_t batch, size_t lastBatch) {
    size_t from = frame.batches[batch].firstIndex, to = frame.batches[batch + 1].firstIndex;
    size_t lastFrom = last_.batches[lastBatch].firstIndex, lastTo = last_.batches[lastBatch + 1].firstIndex;
    const bool arePairs = to - from == lastTo - lastFrom;
    for (; from < to && lastFrom < lastTo; from += 3, lastFrom += 3) {
        if (SameTriangle(frame, from, last_, lastFrom)) continue;
        if (!arePairs) break;
        Add(frame, batch, from, from + 3);
        Add(last_, lastBatch, lastFrom, lastFrom + 3);
    }
    // Some came or went: what follows them is the same again.
    for (; from < to && lastFrom < lastTo && SameTriangle(frame, to - 3, last_, lastTo - 3); to -= 3)
        lastTo -= 3;
    Add(frame, batch, from, to);
    Add(last_, lastBatch, lastFrom, lastTo);
}

void ChangedPart::Add(const DrawList& list, size_t batch) {
    Add(list, batch, list.batches[batch].firstIndex, list.batches[batch + 1].firstIndex);
}

void ChangedPart::Add(const DrawList& list, size_t batch, size_t fromIndex, size_t toIndex) {
    for (size_t i = fromIndex; i < toIndex; i += 3) Add(list.Touched(batch, i, i + 3, Screen::size()));
}

void ChangedPart::Add(const Rect& part) {
    if (Area(part) <= 0) return;
    for (Rect& other : parts_) {
        const Rect both = part.With(other);
        if (both == other) return;
        if (Area(both) > Area(part) + Area(other) + pixelsToAPart) continue;
        // To draw both at once is less work.
        other = parts_.back();
        parts_.pop_back();
        return Add(both);
    }
    parts_.push_back(part);
}

size_t ChangedPart::Show(const Rect& part) const {
    if (kept_ > 0) Screen::buffer().Copy(*picture_, part);
    Screen::buffer().Bind();
    return kept_;
}

void ChangedPart::Keep() {
    const FrameBuffer& screen = Screen::buffer();
    picture_->Copy(screen, {{0, 0}, {screen.width, screen.height}});
    screen.Bind();
    kept_ = still_;
}

void ChangedPart::End(DrawList& frame) {
    std::swap(frame, last_);
    frame.Forget();
}

}  // namespace engine
