#include "game/panels/library/scroll_adaptor_base.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/ui/scroll_view.h"

namespace game {

void ScrollAdaptorBase::OnCreate() {
    auto* view = object().Get<ScrollView>();
    if (!view) return LogError("{}: ScrollAdaptor组件必须和ScrollView在同一个物体上", object().path());
    LazyLoadingManager::Instance().Init();
    if (scrollDir != ScrollDir::Grid) {
        view->horizontal = scrollDir == ScrollDir::Horizontal;
        view->vertical = !view->horizontal;
    }

    list_ = object().Add<ListView>();
    list_->rowTemplate = itemTemplate;
    list_->padding = {leftSpace, bottomSpace, rightSpace, topSpace};
    list_->spacing = {gapSpaceX, gapSpaceY};
    list_->alignment = textAnchor;
    list_->onShow.Add(this, [this](SceneObject& row, int index) {
        auto& item = row.Need<ScrollListItem>();
        const ScrollItemData& shown = records_[static_cast<size_t>(index)];
        const bool isRefresh = item.data == shown;
        item.index = index;
        item.data = shown;
        refreshed_ = true;
        OnItemRender(item, isRefresh);
    });
    list_->onRecycle.Add(this, [this](SceneObject& row) { OnRecycledItem(row.Need<ScrollListItem>()); });
    AddRange(InitAllListItem());
}

void ScrollAdaptorBase::Insert(int index, ScrollItemData data) {
    if (!list_) return;
    records_.insert(records_.begin() + index, std::move(data));
    list_->Insert(index);
    Rebuild();
}

void ScrollAdaptorBase::AddRange(const std::vector<ScrollItemData>& data) {
    for (const ScrollItemData& each : data) Add(each);
}

void ScrollAdaptorBase::RemoveScrollItemData(const ScrollItemData& data) {
    const auto found = std::ranges::find(records_, data);
    if (found != records_.end()) RemoveScrollItemData(static_cast<int>(found - records_.begin()));
}

void ScrollAdaptorBase::RemoveScrollItemData(int index) {
    records_.erase(records_.begin() + index);
    list_->Remove(index);
    Rebuild();
}

void ScrollAdaptorBase::Rebuild() {
    rebuilt_ = true;
    if (scrollDir != ScrollDir::Grid) return;
    const bool goesDown = object().Need<ScrollView>().vertical;
    const int count = list_->count(), wanted = std::max(constraintCount, 1);
    if (constraint == EGridConstraint::FLEXIBLE)
        list_->beside = 0;
    else if ((constraint == EGridConstraint::FIXED_COLUMN_COUNT) == goesDown)
        list_->beside = wanted;
    else
        list_->beside = std::max((count + wanted - 1) / wanted, 1);
}

void ScrollAdaptorBase::OnLateFrame() {
    if (std::exchange(rebuilt_, false)) OnRebuildContent();
    if (std::exchange(refreshed_, false)) OnListRefresh();
    onUpdate();
}

void ScrollAdaptorBase::MarkDirty(Vec2 anchor) {
    if (list_) list_->alignment = anchor;
}

}  // namespace game
