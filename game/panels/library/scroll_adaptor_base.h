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

    ScrollDir scrollDir = ScrollDir::Horizontal;
    // Kept free around the rows, and between them.
    float topSpace = 10, bottomSpace = 10, leftSpace = 10, rightSpace = 10;
    float gapSpaceX = 10, gapSpaceY = 10;
    // How many stand beside each other in a grid; 0 is as many as there is room for.
    int constraintCount = 0;
    // What a row is made from, with a ScrollListItem.
    Ref<Template> itemTemplate;
    // Where rows go when there is room left: 0 0 is the bottom left, 1 1 the top right.
    Vec2 textAnchor{0, 1};
    // Called late in each frame.
    Event<> onUpdate;

    FIELDS(scrollDir, topSpace, bottomSpace, leftSpace, rightSpace, gapSpaceX, gapSpaceY, constraintCount,
           itemTemplate, textAnchor)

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
    void OnLateFrame() override { onUpdate(); }

 protected:
    // What the list begins with.
    virtual std::vector<ScrollItemData> InitAllListItem() { return {}; }
    virtual void OnItemRender(ScrollListItem& item) { item.Refresh(); }
    virtual void OnRecycledItem(ScrollListItem& item) { item.UnRegister(); }

 private:
    std::vector<ScrollItemData> records_;
    Ref<ListView> list_;
};
ENUM_NAMES(ScrollAdaptorBase::ScrollDir, Horizontal, Vertical, Grid)

}  // namespace game
