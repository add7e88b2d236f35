// Shows a long list with few objects: only what can be seen has a row, and a row that leaves the window is
// used again for what comes in.
//
//     list->onShow.Add([this](SceneObject& row, int index) { row.Get<Image>()->sprite = toys[index]; });
//     toys.insert(toys.begin() + 3, bear);
//     list->Insert(3);
#pragma once

#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/arranger.h"

namespace engine {

class ScrollView;

// Sits beside a ScrollView and fills its content. It only counts: what the rows stand for is kept by whoever
// fills them. The list goes to the right where the view scrolls only sideways, and else down. A row may
// change its size at any time: the others make room, and it has that size again when it comes back.
class ListView final : public Arranger {
 public:
    // What rows are made of.
    Ref<Template> rowTemplate;
    // How many stand beside each other, as in a grid; 0 is as many as there is room for.
    int beside = 1;

    MORE_FIELDS(Arranger, rowTemplate, beside)

    // Called when a row has come into view, to fill it.
    Event<SceneObject&, int> onShow;
    // Called when a row has left the view, or what it showed has left the list.
    Event<SceneObject&> onRecycle;

    int count() const { return static_cast<int>(entries_.size()); }
    // Makes room for more, from this place on. What can still be seen keeps its row. Rows come and go before
    // the frame is drawn.
    void Insert(int index, int count = 1);
    void Append(int count = 1) { Insert(this->count(), count); }
    void Remove(int index);

    // The place in the list that a row shows; -1 when it shows none.
    int IndexOf(const SceneObject& row) const;
    // The row that shows this place; null while it is out of view.
    SceneObject* RowOf(int index) const { return entries_[index].row.get(); }
    // Brings this place to the start of the window, or as near as the list's end allows. One that the list
    // doesn't have moves nothing.
    void ScrollTo(int index);

    void OnLateFrame() override;
    int latePriority() const override { return late::lists + 1; }

 private:
    struct Entry {
        Vec2 size;
        Ref<SceneObject> row;
    };

    ScrollView& view() const;
    // Which way it goes on: 0 to the right, 1 down.
    int axis() const;
    Ref<SceneObject> TakeRow();
    void Recycle(const Ref<SceneObject>& row);
    void Store(const Ref<SceneObject>& row);
    // Hangs the content at the start of the window, so that it grows towards the end.
    void Hang(UiRect& content) const;
    // Finds where everything lies, and makes the content as long.
    Arrangement ArrangeAll();
    // Tells for each entry whether it can be seen there.
    std::vector<bool> FindSeen(const Arrangement& places) const;

    std::vector<Entry> entries_;
    // Inactive, to be used again.
    std::vector<Ref<SceneObject>> spare_;
    // How large rows are made.
    std::optional<Vec2> rowSize_;
};

}  // namespace engine
