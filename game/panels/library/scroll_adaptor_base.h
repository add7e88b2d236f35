// Fills a scroll view with rows, of which there are only as many as can be seen. Sits beside the view.
#pragma once

#include <vector>

#include "engine/scene/template.h"
#include "engine/ui/list_view.h"
#include "game/panels/library/scroll_list_item.h"

namespace game {

class ScrollAdaptorBase : public Component {
 public:
    enum class ScrollDir { Horizontal, Vertical, Grid };
    // How many stand beside each other in a grid: as many as there is room for, or as many as make that
    // number of columns or rows.
    enum class EGridConstraint { FLEXIBLE, FIXED_COLUMN_COUNT, FIXED_ROW_COUNT };

    ScrollDir scrollDir = ScrollDir::Horizontal;
    // Kept free around the rows, and between them.
    float topSpace = 10, bottomSpace = 10, leftSpace = 10, rightSpace = 10;
    float gapSpaceX = 10, gapSpaceY = 10;
    EGridConstraint constraint = EGridConstraint::FLEXIBLE;
    int constraintCount = 2;
    // What a row is made from, with a ScrollListItem.
    Ref<Template> itemTemplate;
    // Where rows go when there is room left: 0 0 is the bottom left, 1 1 the top right.
    Vec2 textAnchor{0, 1};
    // Called late in each frame.
    Event<> onUpdate;

    FIELDS(scrollDir, topSpace, bottomSpace, leftSpace, rightSpace, gapSpaceX, gapSpaceY, constraint,
           constraintCount, itemTemplate, textAnchor, onUpdate)

    // Null when there is no scroll view beside it.
    ListView* scrollList() const { return list_.get(); }

    void Add(ScrollItemData data) { Insert(static_cast<int>(records_.size()), std::move(data)); }
    void Insert(int index, ScrollItemData data);
    void AddRange(const std::vector<ScrollItemData>& data);
    void RemoveScrollItemData(const ScrollItemData& data);
    void RemoveScrollItemData(int index);
    std::vector<ScrollItemData> GetDatasCopy() const { return records_; }
    void MarkDirty(Vec2 anchor);

    void OnCreate() override;
    void OnLateFrame() override;

 protected:
    // What the list begins with.
    virtual std::vector<ScrollItemData> InitAllListItem() { return {}; }
    // A row came into view. `isRefresh`: it still shows what it showed when it was last there.
    virtual void OnItemRender(ScrollListItem& item, bool /*isRefresh*/) { item.Refresh(); }
    // A row left the view, or what it showed has left the list.
    virtual void OnRecycledItem(ScrollListItem& item) { item.UnRegister(); }
    // Told late in a frame in which rows came into view.
    virtual void OnListRefresh() {}
    // The same when records were added or removed.
    virtual void OnRebuildContent() {}

 private:
    // What is in the list has changed.
    void Rebuild();

    std::vector<ScrollItemData> records_;
    Ref<ListView> list_;
    // What is still to be told in this frame.
    bool refreshed_ = false, rebuilt_ = false;
};
ENUM_NAMES(ScrollAdaptorBase::ScrollDir, Horizontal, Vertical, Grid)
ENUM_NAMES(ScrollAdaptorBase::EGridConstraint, FLEXIBLE, FIXED_COLUMN_COUNT, FIXED_ROW_COUNT)

}  // namespace game
