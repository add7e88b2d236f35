/*
 * Shows a list with row objects only for the entries in sight. An entry keeps its size, and a row
 * while it is seen; rows that leave are switched off, stored as spares and given to other entries.
 * The late frame arranges everything, frees the rows out of sight, arranges again, hands out rows
 * and tells the listeners last. Entries that were never shown count with the size of the first row
 * made, so the content's length can still change later.
 */
#include "engine/ui/list_view.h"

#include <algorithm>
#include <utility>

#include "engine/ui/scroll_view.h"

namespace engine {

COMPONENT(ListView, "Engine.ListView");

ScrollView& ListView::view() const { return *Ref<ScrollView>(object().Get<ScrollView>()); }

int ListView::axis() const { return view().vertical ? 1 : 0; }

// --- What is in the list

void ListView::Insert(int index, int count) {
    // The first row tells how large they are.
    if (!rowSize_) Store(TakeRow());
    // These get their rows in the next late frame, if they are in sight. The index may equal the
    // number of entries, which appends.
    entries_.insert(entries_.begin() + index, count, {*rowSize_, nullptr});
}

void ListView::Remove(int index) {
    // Held here and erased before Recycle, so that listeners already find the list without it.
    const Ref<SceneObject> leaving = entries_[index].row;
    entries_.erase(entries_.begin() + index);
    if (leaving) Recycle(leaving);
}

int ListView::IndexOf(const SceneObject& row) const {
    const auto found = std::ranges::find(entries_, &row, [](const Entry& entry) { return entry.row.get(); });
    return found == entries_.end() ? -1 : static_cast<int>(found - entries_.begin());
}

// --- Rows

Ref<SceneObject> ListView::TakeRow() {
    // Rows that were destroyed while they lay here have become null.
    std::erase(spare_, nullptr);
    if (spare_.empty()) {
        Ref<SceneObject> made = rowTemplate->Make(&view().content->object());
        if (!rowSize_) rowSize_ = UiRect::Of(*made).size();
        return made;
    }
    Ref<SceneObject> taken = std::move(spare_.back());
    spare_.pop_back();
    taken->active(true);
    return taken;
}

void ListView::Recycle(const Ref<SceneObject>& row) {
    // A listener may destroy the row, and then there is nothing left to store.
    onRecycle(*row);
    if (row) Store(row);
}

void ListView::Store(const Ref<SceneObject>& row) {
    row->active(false);
    spare_.push_back(row);
}

void ListView::OnLateFrame() {
    if (!view().content) return;
    // Those that leave go first: what comes in takes their rows. Listeners may change the list meanwhile.
    std::vector<bool> seen = FindSeen(ArrangeAll());
    std::vector<Ref<SceneObject>> leaving;
    // No listener runs in this loop, so seen still matches the entries; they are called once all
    // rows are detached.
    for (size_t i = 0; i < entries_.size(); i++)
        if (!seen[i] && entries_[i].row) leaving.push_back(std::exchange(entries_[i].row, nullptr));
    for (const Ref<SceneObject>& each : leaving)
        if (each) Recycle(each);

    const Arrangement places = ArrangeAll();
    seen = FindSeen(places);
    std::vector<Ref<SceneObject>> coming;
    for (size_t i = 0; i < entries_.size(); i++) {
        Entry& entry = entries_[i];
        if (seen[i] && !entry.row) {
            entry.row = TakeRow();
            // A spare row may still have the size of the entry that it served before.
            UiRect::Of(*entry.row).size(entry.size);
            coming.push_back(entry.row);
        }
        if (entry.row) Put(UiRect::Of(*entry.row), *view().content, places.corners[i]);
    }
    // The index is looked up afresh, because an earlier listener may have moved or removed
    // entries. A row that is no longer in the list gives -1 and is passed over.
    for (const Ref<SceneObject>& each : coming)
        if (const int index = each ? IndexOf(*each) : -1; index >= 0) onShow(*each, index);
}

// --- Places

void ListView::Hang(UiRect& content) const {
    // Pins anchors and pivot to the start of the scrolling direction, left or top, so that the
    // content grows away from its start when its length changes.
    const int along = axis();
    const auto atBegin = [&](Vec2 part) {
        part[along] = along == 0 ? 0 : 1;
        return part;
    };
    const Vec2 anchorMin = atBegin(content.anchorMin()), anchorMax = atBegin(content.anchorMax()),
               pivot = atBegin(content.pivot());
    if (anchorMin == content.anchorMin() && anchorMax == content.anchorMax() && pivot == content.pivot())
        return;
    content.anchorMin(anchorMin);
    content.anchorMax(anchorMax);
    content.pivot(pivot);
    // Reached only when the anchors or the pivot had to change; done every frame, it would undo
    // all scrolling.
    Vec2 position = content.position();
    position[along] = 0;
    content.position(position);
}

Arranger::Arrangement ListView::ArrangeAll() {
    std::vector<Vec2> sizes;
    for (Entry& entry : entries_) {
        // The size of a live row may have changed. It is noted here, so that the entry keeps its
        // place after the row has gone.
        if (entry.row) entry.size = UiRect::Of(*entry.row).size();
        sizes.push_back(entry.size);
    }

    UiRect& content = *view().content;
    Hang(content);
    const int along = axis(), across = 1 - along;
    int inLine = beside;
    if (inLine <= 0) {
        const float room =
            content.size()[across] - (across == 0 ? padding.x + padding.z : padding.y + padding.w);
        const float each = rowSize_ ? (*rowSize_)[across] + spacing[across] : room;
        // The last in a line needs no spacing after it, so one is added to the room: 320 with rows
        // of 100 and spacing 10 gives 330 / 110 = 3. Where not even one fits, it is still 1.
        inLine = std::max(static_cast<int>((room + spacing[across]) / each), 1);
    }
    const Arrangement places =
        Arrange(sizes, inLine, along == 1 ? Lines::Rows : Lines::Columns, content.size());

    Vec2 size = content.size();
    // Only the length follows the entries; the size across is left alone.
    size[along] = places.size[along];
    content.size(size);
    return places;
}

std::vector<bool> ListView::FindSeen(const Arrangement& places) const {
    const UiRect& content = *view().content;
    const Rect window = view().viewport().rect();
    const Vec2 place = content.object().localPosition(), scale = content.object().localScale();
    const int along = axis();
    // Counted from the start of the content.
    const float begin = along == 0 ? window.min.x - place.x : place.y - window.max.y;
    // A vertical list with place.y 150 and window.max.y 0 begins at 150; a window 400 high ends at
    // 550. At scale 1, a row from 100 to 160 is seen, while one that starts at 550 is not.
    const float end = begin + window.size()[along];
    std::vector<bool> seen;
    for (size_t i = 0; i < entries_.size(); i++) {
        const float from = places.corners[i][along] * scale[along];
        seen.push_back(from < end && from + entries_[i].size[along] * scale[along] > begin);
    }
    return seen;
}

void ListView::ScrollTo(int index) {
    if (index < 0 || index >= count()) return;
    const Arrangement places = ArrangeAll();
    const int along = axis();
    const float hidden = places.size[along] - view().viewport().size()[along];
    // With a length of 1000 and a window of 400, 600 are hidden: an entry at 150 gives 0.25, and
    // one at 900 is held at 1, since the list can't scroll past its end.
    const float part = hidden > 0 ? std::min(places.corners[index][along] / hidden, 1.0f) : 0;
    Vec2 position = view().normalizedPosition();
    // The vertical position counts from the bottom, so 0.25 from the top becomes 0.75.
    position[along] = along == 0 ? part : 1 - part;
    view().normalizedPosition(position);
    view().Stop();
}

}  // namespace engine
